namespace Ordovan.GameLogic.Tools;

public sealed class StringHelper
{
    /// <summary>
    /// A text in several languages, such as "cn=...=1#en=...=0", in the given one; else in the one that the build falls back
    /// to, else as it is.
    /// </summary>
    public string ResolveMoreLanguage(Language.LanguageType type, string value) => EntryOf(type, value)?[1] ?? value;

    /// <summary>The mark behind the same entry: "1" recommends a server.</summary>
    public string ResolveMoreRecomend(Language.LanguageType type, string value) => EntryOf(type, value) is [_, _, var mark, ..] ? mark : "0";

    /// <summary>Three numbers with commas between them; anything else gives the origin and false.</summary>
    public bool TryParseVector3(string? str, out Vector3 vector)
    {
        vector = Vector3.Zero;
        if (str?.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [var x, var y, var z]) return false;
        vector = new(Tolerant.Float(x), Tolerant.Float(y), Tolerant.Float(z));
        return true;
    }

    static string[]? EntryOf(Language.LanguageType type, string value)
    {
        var entries = value.Split('#').Select(entry => entry.Split('=')).Where(entry => entry.Length > 1).ToList();
        return entries.Find(entry => entry[0] == Language.GetShortLanguage(type)) ?? entries.FindLast(entry => entry[0] == (LaunchInfo.bInternet ? "en" : "cn"));
    }
}
