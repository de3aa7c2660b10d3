namespace Ordovan.GameLogic.UI;

/// <summary>
/// A title with a line for each buff: those of a city's land, those of an area that can be captured, or those on the
/// player's main city.
/// </summary>
public sealed partial class CityBuffPart : ISubUI
{
    /// <summary>The source of the listed buffs.</summary>
    public enum PartType
    {
        /// <summary>The buffs of a city's land.</summary>
        STATICBUFF = 0,

        /// <summary>The buffs of an area that can be captured.</summary>
        CAPTUREBUFF = 1,

        /// <summary>The buffs on the player's main city.</summary>
        GAINBUFF = 2,
    }

    [Child("Type")]
    CText PartName = null!;

    [Child("Item")]
    SceneObject TemplateItem = null!;

    readonly List<CityBuffItem> buffItems = [];

    public CityBuffPart(SceneObject go, PartType partType)
        : base(go)
    {
        Type = partType;
        TemplateItem.SetActive(false);
    }

    public PartType Type { get; }
    public float ItemHeight => 75;

    /// <summary>Returns the height of the part: the title takes half as much room as a buff.</summary>
    public float GetHight() => ItemHeight * (0.5f + buffItems.Count);

    /// <summary>Shows the title, and a line for each buff.</summary>
    /// <param name="store">Depending on the type: the area, the id of the area to capture, or the buffs on the main
    /// city.</param>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        PartName.text = API.Text.GetUIString("UICityState00" + ((int)Type + 1));
        switch (Type)
        {
            case PartType.STATICBUFF:
                AddLandBuffs(store?.Get<Area>());
                break;
            case PartType.CAPTUREBUFF:
                AddCaptureBuffs(store?.Get<int>() ?? 0);
                break;
            case PartType.GAINBUFF:
                AddBuffs(store?.Get<BuffObject>());
                break;
        }
    }

    static ClimateBuffInfo? GetClimate(Area area) =>
        area.climate == Climate.None ? null : API.Buff.GetClimateBuff((int)area.climate);

    static TerrainBuffInfo? GetTerrain(Area area) =>
        area.layer == LayerSetting.TypeEnum.None ? null : API.Buff.GetTerrainBuffInfo((int)area.layer);

    /// <summary>Returns the ids of the buffs that a city gets from the climate and the terrain of its area.</summary>
    public static IEnumerable<string> ListLandBuffs(Area area) =>
        [GetClimate(area)?.BuffID ?? "", GetTerrain(area)?.BuffID ?? ""];

    /// <summary>Adds lines for the buffs that a city gets from the climate and the terrain of its area.</summary>
    void AddLandBuffs(Area? area)
    {
        if (area is null)
            return;
        var climate = GetClimate(area);
        var terrain = GetTerrain(area);
        // If climate and terrain have the same buff, it only takes effect once, so show one line. Buffs that change the
        // speed of marches are the exception: they add up.
        if (climate is not null && climate.BuffID == terrain?.BuffID && UIUtilTools.SpeedChange(climate.BuffID) == 0)
        {
            var names = Wording.List([GetText(climate.BuffName), GetText(terrain.BuffName)]);
            CreatCityBuffItem(new(climate.BuffIcon, names, GetText(climate.BuffDes)));
            return;
        }
        if (climate is not null)
            CreatCityBuffItem(new(climate.BuffIcon, GetText(climate.BuffName), GetText(climate.BuffDes)));
        if (terrain is not null)
            CreatCityBuffItem(new(terrain.BuffIcon, GetText(terrain.BuffName), GetText(terrain.BuffDes)));
    }

    /// <summary>Adds lines for the buffs of an area that can be captured.</summary>
    void AddCaptureBuffs(int areaId)
    {
        if (Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(areaId) is not { } area)
            return;
        var (x, y) = WorldMapManager.Instance.GetAreaCenter((ushort)areaId);
        // Each upgrade of a famous city adds a buff.
        if (
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(x, y) is { CityType: CityType.CONF_CITY_TYPE_S } famousCity
        )
            foreach (var buff in AllianceCityTexts.GetFamousCityBuffs(areaId, famousCity.Level))
                AddBuff(buff);
        else
            AddBuff(area.OccupyBuffID);
        AddBuff(area.AreaBuffID);
    }

    /// <summary>Adds a line for each buff on the main city.</summary>
    void AddBuffs(BuffObject? cityBuffs)
    {
        foreach (var id in cityBuffs?.mBuffList ?? [])
            AddBuff(id);
    }

    void AddBuff(string id)
    {
        if (id.Length > 0 && API.Buff.GetBufferInfo(id) is { } buff)
            CreatCityBuffItem(new(buff.BuffIcon, GetText(buff.Name), GetText(buff.BuffDes)));
    }

    static string GetText(string key) => API.Text.GetBuffString(key);

    void CreatCityBuffItem(CityBuffItem.Arguments buff)
    {
        var copy = EngineObject.Copy(TemplateItem, gameObject!.Transform);
        var box = (CanvasRect)copy.Transform;
        (box.AnchorMin, box.AnchorMax, box.SizeDelta) = (new(0.5f, 1), new(0.5f, 1), new(100, 56));
        box.AnchoredPosition = new(0, -ItemHeight * (buffItems.Count + 1));
        var item = new CityBuffItem(copy);
        item.Show(buff);
        buffItems.Add(item);
    }

    public override void Close()
    {
        foreach (var item in buffItems)
            item.Close();
        base.Close();
    }

    public override void OnDestroy()
    {
        foreach (var item in buffItems)
            item.OnDestroy();
        buffItems.Clear();
        base.OnDestroy();
    }
}

/// <summary>A buff with its icon.</summary>
public sealed class CityBuffItem(SceneObject go) : ISubUI(go)
{
    /// <summary>The icon and the texts of a buff.</summary>
    /// <param name="Icon">The name of the picture.</param>
    public sealed record Arguments(string Icon, string Name, string Description);

    [Child("BuffIcon")]
    CRawImage mBuffIcon = null!;

    [Child("BuffName")]
    CText mBuffName = null!;

    [Child("BuffDes")]
    CText mBuffDes = null!;

    public void Show(Arguments buff)
    {
        Open(null);
        API.UITools.SetRawImage(mBuffIcon, ResourceDefine.BuffIcon, buff.Icon);
        mBuffName.text = buff.Name;
        mBuffDes.text = buff.Description;
    }
}
