using System.Globalization;

namespace Ordovan.GameLogic.BuildDetailsLogic;

/// <summary>The places where a column of a building's details is shown.</summary>
public enum DetailStyleType
{
    /// <summary>The column is shown among the effects of a single level and in the table of all levels.</summary>
    All,

    /// <summary>The column is shown only among the effects of a single level.</summary>
    Single,

    /// <summary>The column is shown only in the table of all levels.</summary>
    More,
}

/// <summary>The header of a column.</summary>
public sealed class DetailColumn(string tileName, float width, Vector3 position, int style, string icon)
{
    /// <summary>The title above the column.</summary>
    public string TileName { get; set; } = tileName;
    public float Width { get; set; } = width;
    public Vector3 Position { get; set; } = position;
    public DetailStyleType Style { get; set; } = (DetailStyleType)style;
    public string Icon { get; set; } = icon;
}

/// <summary>An effect that a building has at one of its levels.</summary>
public sealed class BuildCurrentDetailsItemCellData(string icon, string name, string currentVaule)
{
    public string Icon { get; set; } = icon;
    public string Name { get; set; } = name;
    public string CurrentVaule { get; set; } = currentVaule;
}

/// <summary>
/// The effects of a kind of building at each level. Most kinds load their table in the background, and send an event
/// when it is ready.
/// </summary>
public abstract partial class BaseBuildDetail : EventDispatcher
{
    /// <summary>Raised when the building's table has been loaded.</summary>
    public const int OnFinishInit = 10001;

    /// <summary>
    /// The rows by level. Each contains the level, then the columns. If the table has several rows for a level, the
    /// first one counts.
    /// </summary>
    protected DictionaryEx<int, VarStore> Data { get; } = [];

    protected List<DetailColumn> mTile { get; } = [];

    public BuildType buildType { get; set; }
    public int CurrentLevel { get; set; }
    public List<BuildCurrentDetailsItemCellData> mCurrentDetailList { get; set; } = [];

    protected static MainCityDataService? MainData => API.DataService.Running<MainCityDataService>();

    public virtual void Init(int type, int level)
    {
        buildType = (BuildType)type;
        CurrentLevel = level;
        SetTile();
    }

    /// <summary>Returns the effects of the level for which the details were created.</summary>
    public virtual List<BuildCurrentDetailsItemCellData> GetCurrent() => mCurrentDetailList;

    public DictionaryEx<int, VarStore> GetData() => Data;

    /// <summary>Returns the columns for the table of all levels.</summary>
    public List<DetailColumn> GetTileList() =>
        mTile.FindAll(tile => tile.Style is DetailStyleType.All or DetailStyleType.More);

    public void Destry()
    {
        Data.Clear();
        mTile.Clear();
        mCurrentDetailList.Clear();
        Destroy();
    }

    protected void SetTile()
    {
        mTile.Clear();
        foreach (var tile in MainData?.GetBuildDetailTileInfo((int)buildType)?.Arrays ?? [])
            RegisterTileInfo(tile);
    }

    /// <summary>Adds a column to the details.</summary>
    protected void RegisterTileInfo(BuildtileInfo buildtile) =>
        mTile.Add(
            new(
                API.Text.GetUIString(buildtile.TileName),
                buildtile.Width,
                buildtile.Position,
                buildtile.Style,
                buildtile.Icon
            )
        );

    protected void AddRow(int level, ReadOnlySpan<string> columns)
    {
        if (!Data.ContainsKey(level))
        {
            var row = VarStores.Of(level.ToString());
            foreach (var column in columns)
                row.AddString(column);
            Data.Add(level, row);
        }
        if (level != CurrentLevel)
            return;
        for (var column = 1; column <= columns.Length && column < mTile.Count; column++)
        {
            if (GetColumnStyle(column) == DetailStyleType.More)
                continue;
            var header = mTile[column];
            mCurrentDetailList.Add(new(header.Icon, header.TileName, FormatCurrentValue(column, columns[column - 1])));
        }
    }

    protected virtual DetailStyleType GetColumnStyle(int column) => mTile[column].Style;

    /// <summary>Returns a value as it is shown among the effects of a single level.</summary>
    protected virtual string FormatCurrentValue(int column, string value) => value;
}

/// <summary>
/// Details that are read from a table. The derived class for a building says which table it is, and what its columns
/// are.
/// </summary>
public abstract class TableBuildDetail<TTable, TRow>(Func<TRow, int> level, params Func<TRow, string>[] columns)
    : BaseBuildDetail
    where TTable : Serializer<TRow>, ITableFile
    where TRow : class, MemoryPack.IMemoryPackable<TRow>
{
    public override void Init(int type, int level)
    {
        base.Init(type, level);
        Data.Clear();
        API.Serial.GetSerializerAsync<TTable>(OnConfigLoadHanlder);
    }

    /// <summary>Reads the details from their table, and raises <see cref="BaseBuildDetail.OnFinishInit"/>.</summary>
    void OnConfigLoadHanlder(string strSerializerName, object? serializer, VarStore? varStore)
    {
        Data.Clear();
        if (serializer is not Serializer table)
            return;
        foreach (var row in (table as TTable)?.mArrays ?? [])
            AddRow(level(row), [.. columns.Select(column => Localize(column(row)))]);
        table.Destroy();
        Raise(OnFinishInit);
    }

    /// <summary>
    /// Formats a value from the table for the player's language if it is a number, like 3.25 or 12000. Returns other
    /// values unchanged.
    /// </summary>
    static string Localize(string value) =>
        double.TryParse(value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)
            ? Wording.Decimal(number)
            : value;
}

/// <summary>
/// Details of a building that trains reserves: how many per minute, and for how many it has room. The list of current
/// effects also shows the city's bonuses on both.
/// </summary>
public abstract class RecruitBuildDetail<TTable, TRow>(
    Func<TRow, int> level,
    Func<TRow, string> time,
    Func<TRow, string> capacity,
    Func<VirtualCityObject, int> speedBonus,
    Func<VirtualCityObject, int> capacityBonus
) : TableBuildDetail<TTable, TRow>(level, time, capacity)
    where TTable : Serializer<TRow>, ITableFile
    where TRow : class, MemoryPack.IMemoryPackable<TRow>
{
    /// <summary>One percent of a bonus on the speed, which is given in ten-thousandths.</summary>
    const int OnePercent = 100;

    const int TimeColumn = 1;

    protected override string FormatCurrentValue(int column, string value)
    {
        if (MainData?.GetVirtualCityObject() is not { } city)
            return value;
        var isTime = column == TimeColumn;
        var bonus = isTime ? speedBonus(city) / OnePercent : capacityBonus(city);
        return bonus < 1 ? value : API.Text.GetUIString(isTime ? "UIBuildBuffPercent" : "UIBuildBuffAdd", value, bonus);
    }
}
