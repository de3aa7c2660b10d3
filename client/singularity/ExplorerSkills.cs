/*
 * Finds a skill's row among those for explorers and returns its display name, or null without a
 * row.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The names of the explorers' skills.</summary>
public static class ExplorerSkills
{
    public static string? GetName(int skill) =>
        AssistSkillItemData.FindRow(skill, HeroAssistDef.AssistJobType.AJT_EXPLORER) is { } row
            ? API.Text.GetNameString(row.Name)
            : null;
}
