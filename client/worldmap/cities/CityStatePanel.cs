using static Ordovan.GameLogic.UI.CityBuffPart;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects on a city: those of its land, the benefits of holding it and, for the player's own cities, their
/// other buffs.
/// </summary>
[Layout("CityStatePanel")]
public sealed partial class CityStatePanel : IPanel
{
    const float Width = 642;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton CloseBtn = null!;

    [Child("List")]
    CButton mList = null!;

    [Child("LoopVerticalScrollRect/Content")]
    GridGroup gridLayoutGroup = null!;

    [Child("LoopVerticalScrollRect/Content/Root/ClimatePart")]
    SceneObject ClimatePart = null!;

    [Child("LoopVerticalScrollRect/Content/Root/CapturePart")]
    SceneObject CapturePart = null!;

    [Child("LoopVerticalScrollRect/Content/Root/CityGainPart")]
    SceneObject CityGainPart = null!;

    readonly List<CityBuffPart> parts = [];
    CityStatePanelService.Arguments? arguments;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        CloseBtn.Clicked.Add(Close);
        mList.Clicked.Add(OpenBuffList);
        ClimatePart.SetActive(false);
        CapturePart.SetActive(false);
        CityGainPart.SetActive(false);
    }

    /// <summary>Opens the window that explains all buffs of the city.</summary>
    void OpenBuffList()
    {
        if (arguments is not null)
            API.UIService.Open<PlayerBuffPanelService>(
                new PlayerBuffPanelService.Arguments(
                    PlayerInfoHelper.InfoType.City,
                    arguments.X,
                    arguments.Y,
                    arguments.Kind
                )
            );
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        arguments = varStore?.Get<CityStatePanelService.Arguments>();
        if (arguments is null)
            return;
        var isMine = arguments.Kind is PlaceKind.OwnMainCity or PlaceKind.OwnBranchCity or PlaceKind.OwnOutpost;
        mList.Owner.SetActive(isMine);
        if (WorldMapManager.Instance.GetArea(arguments.X, arguments.Y) is { } area)
        {
            Add(ClimatePart, PartType.STATICBUFF, VarStores.Of(area));
            if (area.type is AreaType.A or AreaType.B or AreaType.S)
                Add(CapturePart, PartType.CAPTUREBUFF, VarStores.Of(area.index));
            if (isMine)
                Subscriptions.Request(() =>
                    API.Buff.QueryCityBuff(API.Role.MainCityUID, QUERYTYPE.BUFF, OnBuffLoadHanlder)
                );
        }
        SetGroupSize();
    }

    /// <param name="obj">The buffs on the main city.</param>
    void OnBuffLoadHanlder(string strUID, BuffObject? obj)
    {
        // The player may have closed the window before the answer arrived.
        if (!IsShow() || parts.Exists(static part => part.Type == PartType.GAINBUFF))
            return;
        if (obj is not null && WithoutLandBuffs(obj) is { mBuffList.Count: > 0 } otherBuffs)
            Add(CityGainPart, PartType.GAINBUFF, VarStores.Of(otherBuffs));
        SetGroupSize();
    }

    /// <summary>
    /// Returns the buffs without those from the main city's land: they are listed above already, and don't work in the
    /// player's other cities.
    /// </summary>
    static BuffObject WithoutLandBuffs(BuffObject mainCityBuffs)
    {
        if (WorldMapManager.Instance.GetArea(API.Role.MainCityPos.x, API.Role.MainCityPos.y) is not { } area)
            return mainCityBuffs;
        var otherBuffs = new BuffObject(mainCityBuffs.UID) { mBuffList = [.. mainCityBuffs.mBuffList] };
        // Remove each buff only once, because another source can give the player the same one.
        foreach (var buff in CityBuffPart.ListLandBuffs(area).Distinct())
            otherBuffs.mBuffList.Remove(buff);
        return otherBuffs;
    }

    /// <summary>Adds a part below the existing ones.</summary>
    void Add(SceneObject root, PartType type, VarStore content)
    {
        var box = (CanvasRect)root.Transform;
        box.AnchoredPosition = new(0, -parts.Sum(static part => part.GetHight()));
        root.SetActive(true);
        var part = new CityBuffPart(root, type);
        part.Open(content);
        parts.Add(part);
    }

    void SetGroupSize() => gridLayoutGroup.Cell = new(Width, parts.Sum(static part => part.GetHight()));

    public override void OnDestroy()
    {
        foreach (var part in parts)
            part.OnDestroy();
        parts.Clear();
        base.OnDestroy();
    }
}
