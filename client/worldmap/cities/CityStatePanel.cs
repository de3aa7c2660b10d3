using static Ordovan.GameLogic.UI.CityBuffPart;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects on a city: those of its land, the benefits of holding it and, for the player's own cities, their
/// other buffs.
/// </summary>
[Layout("CityStatePanel")]
public sealed class CityStatePanel : IPanel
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

    readonly List<CityBuffPart> list = [];
    CityStatePanelService.Arguments? arguments;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        CloseBtn.Clicked.Add(Close);
        mList.Clicked.Add(() =>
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
        });
        foreach (var part in new SceneObject[] { ClimatePart, CapturePart, CityGainPart })
            part.SetActive(false);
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

    void OnBuffLoadHanlder(string strUID, BuffObject? obj)
    {
        // The player may have closed the window before the answer arrived.
        if (!IsShow() || list.Exists(static part => part.Type == PartType.GAINBUFF))
            return;
        // Leave out the buffs from the main city's land: they are listed above already, and don't work in the player's
        // other cities.
        if (
            obj is not null
            && WorldMapManager.Instance.GetArea(API.Role.MainCityPos.x, API.Role.MainCityPos.y) is { } area
        )
        {
            obj = new(strUID) { mBuffList = [.. obj.mBuffList] };
            // Remove each buff only once, because another source can give the player the same one.
            foreach (var buff in CityBuffPart.ListLandBuffs(area).Distinct())
                obj.mBuffList.Remove(buff);
        }
        if (obj is { mBuffList.Count: > 0 })
            Add(CityGainPart, PartType.GAINBUFF, VarStores.Of(obj));
        SetGroupSize();
    }

    /// <summary>Adds a part below the existing ones.</summary>
    void Add(SceneObject root, PartType type, VarStore content)
    {
        var box = (CanvasRect)root.Transform;
        box.AnchoredPosition = new(0, -list.Sum(static part => part.GetHight()));
        root.SetActive(true);
        var part = new CityBuffPart(root, type);
        part.Open(content);
        list.Add(part);
    }

    void SetGroupSize() => gridLayoutGroup.Cell = new(Width, list.Sum(static part => part.GetHight()));

    public override void OnDestroy()
    {
        foreach (var part in list)
            part.OnDestroy();
        list.Clear();
        base.OnDestroy();
    }
}
