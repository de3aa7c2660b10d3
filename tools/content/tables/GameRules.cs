using System.Globalization;
using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>Checks what makes the content playable, beyond single columns.</summary>
sealed class GameRules(Build build, IReadOnlyDictionary<string, SourceTable> tables)
{
    public void Check()
    {
        LevelsRise("InnerCityLevelup", "BuildType", "Level");
        LevelsRise("HeroStage", "ConfigID", "TargetStage");
        LevelsRise("HeroLevel", null, "ID");
    }

    /// <summary>Levels run from 1 without a gap, for each value of another column if there is one.</summary>
    void LevelsRise(string table, string? of, string level)
    {
        if (!tables.TryGetValue(table, out var source)) return;
        var reached = new Dictionary<string, int>();
        foreach (var row in source.Rows)
        {
            var whose = of == null ? "" : Text(row, of);
            var next = reached.GetValueOrDefault(whose) + 1;
            if (Number(row, level) != next) Error(source, row, $"{level} {Text(row, level)} follows {next - 1}" + (of == null ? "" : $" of {of} {whose}"));
            reached[whose] = Number(row, level);
        }
    }

    static string Text(XElement row, string column) => row.Attribute(column)?.Value ?? "";
    static int Number(XElement row, string column) => int.TryParse(Text(row, column), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) ? n : 0;
    void Error(SourceTable source, XElement row, string reason) => build.Error(source.File, SourceTable.LineOf(row), reason);
}
