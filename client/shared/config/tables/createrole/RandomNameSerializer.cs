using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The parts from which random player names are put together.</summary>
public sealed class RandomNameSerializer : Serializer<RandomNameInfo>, ITableFile
{
    public static string FileName => "RandomName";

    /// <summary>
    /// The maximum number of attempts to find a new name. It is needed because some rows can only produce the old one.
    /// </summary>
    const int MaxDraws = 20;
    const string AllLanguages = "default";
    const string Men = "0";
    const string Women = "1";

    public RandomNameInfo? GetNameArrayByArea(string languageBigType, string area)
    {
        if (mArrays == null)
            LogHelper.LogError("RandomNameSerializer:: is null");
        var info = Row(languageBigType, area);
        if (info == null && mArrays != null)
            LogHelper.LogError("RandomNameSerializer:: not found area = ", area);
        return info;
    }

    /// <summary>
    /// Returns a random name of two or three parts, from the row for the language and the sex or the closest fallback.
    /// </summary>
    public string GetRandomName(string languageBigType, string areaId, string oldName)
    {
        var row = Row(languageBigType, areaId)
            ?? Row(AllLanguages, areaId)
            ?? Row(AllLanguages, Men)
            ?? GetNameArrayByArea(AllLanguages, Women);
        if (row == null)
            return "";
        var name = "";
        for (var draw = 0; draw < MaxDraws && (draw == 0 || name == oldName); draw++)
        {
            name = Part(row.FirstName) + row.ConnectChar + Part(row.SecondName);
            // Four of five names get a third part.
            if (row.ThirdName.Length > 0 && Random.Shared.Next(10) >= 2)
                name += row.ConnectChar + Part(row.ThirdName);
        }
        return name;
    }

    RandomNameInfo? Row(string language, string area) =>
        mArrays.First((language, area), static (row, key) => (row.Languages, row.Area) == key);

    /// <summary>Returns a random entry of a list with commas.</summary>
    static string Part(string list)
    {
        var parts = list.Split(',');
        return parts[Random.Shared.Next(parts.Length)];
    }
}

/// <summary>The parts from which random names are put together, for a language and a sex.</summary>
[MemoryPackable]
public sealed partial class RandomNameInfo
{
    /// <summary>The sex of the people who have such names: 0 men, 1 women.</summary>
    public string Area { get; set; } = "";

    /// <summary>The first parts of names, with commas between them.</summary>
    public string FirstName { get; set; } = "";

    /// <summary>The second parts of names, with commas between them.</summary>
    public string SecondName { get; set; } = "";

    /// <summary>
    /// The third parts of names, with commas between them. Always empty, because the table has no such column.
    /// </summary>
    public string ThirdName { get; set; } = "";

    /// <summary>The language of the names, or default.</summary>
    public string Languages { get; set; } = "";

    /// <summary>The text between the parts of a name. Always empty, because the table has no such column.</summary>
    public string ConnectChar { get; set; } = "";
}
