namespace Ordovan.GameLogic.UI;

/// <summary>The names of the explorers' skills.</summary>
public static class ExplorerSkills
{
    public static string? GetName(int skill) =>
        Tables.Get<DAJSkillSer>()?.Get(skill.ToString(), Explorers.Job) is { } row
            ? API.Text.GetNameString(row.Name)
            : null;
}
