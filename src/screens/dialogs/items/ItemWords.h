#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

// What towers, artifacts, parts and magic stones do, in the player's language. A category is "unit",
// "artifact", "part" or "magicstone", an id the item's row in the table of that category.
class ItemWords {
public:
    static const std::string& Name(std::string_view category, int id);
    // The two lines of a slot's card: the name, and what the item does.
    static std::string Card(std::string_view category, int id, std::string_view effect);

    // "Attack +30%, Range +2": what the grades from 1 up to this one add, each stat once with its sum.
    // Grades that bring a skill, or name no upgrade, are left out.
    static std::string Upgrades(std::string_view category, int id, int grade_id);
    // The description of a battle skill with its numbers; empty for a key that names none.
    static std::string Skill(std::string_view skill_key);
    // The same for the skill that an artifact or a magic stone has at a grade.
    static std::string SkillOfGrade(std::string_view category, int id, int grade_id);

    // --- Not for towers, which help nobody but themselves ---

    static bool HelpsAll(std::string_view category, int id);
    static std::string Towers(std::string_view category, int id);  // those that it helps: "Archer, Cannon"
    static std::string Effect(std::string_view category, int uniqueId);  // "Archer: Attack +5%"
    // The same amount together with what the grades add to it: "Attack +30%, Range +2".
    static std::string Bonuses(std::string_view category, int uniqueId);

    // "Archer, Cannon: " or "All towers: " in front of what Bonuses or Upgrades gave. For all towers the plus
    // signs go, unless they are to be kept.
    enum class Manner { Plain, KeepingPlus, StressingTowers };
    static std::string ForTargets(std::string_view category, int id, std::string_view bonuses,
                                  Manner manner = Manner::Plain);

    // Of an enemy that moves so, and of a tower that hits it: "air", "ground" or "underground".
    static const std::string& Way(std::string_view moveType);

    // Joins with a comma; what is empty is left out.
    static void Append(std::string& list, std::string_view entry);
};

}  // namespace orvanthal
