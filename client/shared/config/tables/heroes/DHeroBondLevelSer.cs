namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Groups of heroes who are stronger together, with the stars that each of them needs.</summary>
public sealed partial class DHeroBondLevelSer : XmlSerializer<DHeroBondLevelInfo>, ITableFile
{
    public static string FileName => GetXMLName("HeroBondLevel");

    Dictionary<string, List<int>>? mHeroBondDic;
    Dictionary<(int BondID, int Level), DHeroBondLevelInfo>? byBondIDLevel;

    protected override DHeroBondLevelInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the bonds that a hero belongs to, or null.</summary>
    public List<int>? GetBondIDByHeroID(string heroID)
    {
        LoadBondDic();
        return mHeroBondDic!.GetValueOrDefault(heroID);
    }

    /// <summary>Collects the bonds of each hero. Only the first call has an effect.</summary>
    public void LoadBondDic()
    {
        if (mHeroBondDic != null)
            return;
        mHeroBondDic = [];
        foreach (var row in mArrays ?? [])
        foreach (var member in row.HeroInfo)
        {
            var hero = member.ItemName ?? "";
            if (!mHeroBondDic.TryGetValue(hero, out var bonds))
                mHeroBondDic[hero] = bonds = [];
            if (!bonds.Contains(row.BondID))
                bonds.Add(row.BondID);
        }
    }

    /// <summary>Returns the rows of one bond by level.</summary>
    public Dictionary<int, DHeroBondLevelInfo> GetByBondID(int bondID) =>
        mArrays.All(bondID, static (row, bond) => row.BondID == bond).ToArray().Index(static row => row.Level);

    public DHeroBondLevelInfo? GetHeroBondInfoByBondIDAndBondLv(int bondId, int bondLv) =>
        mArrays.Find(ref byBondIDLevel, (bondId, bondLv), static row => (row.BondID, row.Level));

    /// <summary>Returns the first row of a bond that includes this hero, or null.</summary>
    public DHeroBondLevelInfo? GetHeroMinBondInfoByBondID(int bondId, string heroID) =>
        mArrays.First((bondId, heroID), static (row, key) =>
            row.BondID == key.bondId && row.HeroInfo.Exists(member => member.ItemName == key.heroID)
        );
}

/// <summary>One level of a group of heroes who are stronger together.</summary>
public sealed class DHeroBondLevelInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The id of the bond. Each of its levels has a row.</summary>
    public int BondID { get; } = Int(row, "@BindID");
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The bonuses at this level, as an id in the table HeroPropPack.</summary>
    public int PackID { get; } = Int(row, "@PackID");

    /// <summary>The heroes of the bond, each with the stars that the level needs.</summary>
    public List<SI_ItemInfo> HeroInfo { get; } = ParseListII<SI_ItemInfo>(Text(row, "@HeroInfo"), ',');
}
