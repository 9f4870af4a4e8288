# Read by the scripts as they begin: --help shows the comment at their top.
if [[ " $* " == *" --help "* ]]; then
    sed -n '2,/^[^#]/s/^# //p' "$0"
    exit
fi
