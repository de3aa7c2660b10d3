namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The positions of the formation challenge's camps on one page of its background. With more camps, the page repeats to
/// the right.
/// </summary>
public sealed partial class DNewFormationChallengeCampLayoutSer
    : XmlSerializer<DNewFormationChallengeCampLayoutInfo>,
        ITableFile
{
    public static string FileName => GetXMLName("NewFormationChallengeCampLayout");

    protected override DNewFormationChallengeCampLayoutInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns the positions for this many camps. A page that isn't full comes first and uses the last positions.
    /// </summary>
    public List<DNewFormationChallengeCampLayoutInfo>? GetInfos(int count)
    {
        if (count < 1 || mArrays is not { Length: > 0 } rows)
            return null;
        var first = rows[^(count % rows.Length)..];
        if (count < rows.Length)
            return [.. first];
        var camps = new List<DNewFormationChallengeCampLayoutInfo>(count);
        foreach (var row in first)
            camps.Add(new(camps.Count, row.CampPos));
        for (var page = 1; page <= count / rows.Length; page++)
            foreach (var row in rows)
                camps.Add(new(camps.Count, row.CampPos + new Vector2(page, 0)));
        return camps;
    }
}

/// <summary>The position of a camp of the formation challenge.</summary>
public sealed class DNewFormationChallengeCampLayoutInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The position of the camp on its page, as fractions of the page's width and height. The whole part of x is the
    /// number of the page.
    /// </summary>
    public Vector2 CampPos { get; } = Vec2(row, "@CampPos");

    public DNewFormationChallengeCampLayoutInfo(int id, Vector2 position)
        : this(new XMLNode()) => (ID, CampPos) = (id, position);
}
