namespace Ordovan.GameLogic.UI;

/// <summary>The list of saved places, with the latest first.</summary>
[Layout("CollectPosPanel")]
public sealed class CollectPosPanel : IPanel
{
    public const int CLICK_GOTO = 1001;
    public const int CLICK_SHARE = 1002;
    public const int CLICK_DELETE = 1003;

    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/PositionScroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("UIFrame/None")]
    SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMaskBtn.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mRect.SetCellClass<CollectPosCell>();
        foreach (var what in (int[])[CLICK_GOTO, CLICK_DELETE])
            Forward(mRect, what);
        mRect.On(CLICK_SHARE, static place => API.UIService.Open<SharePosSubPanelService>(place));
    }

    public void ShowPlaces(List<CollectPos> places)
    {
        mTitle.text = $"{API.Text.GetUIString("UICollect0")} ({places.Count}/{Bookmarks.Most})";
        mNone.SetActive(places.Count == 0);
        mRect.SetObjectsToFill(Enumerable.Reverse(places).ToList());
        // Keep the scroll position, unless the list has become too short for it.
        if (mRect.itemTypeStart < places.Count)
            mRect.RefreshCells();
        else
            mRect.RefillCells();
    }
}

[Layout("CollectPosCell")]
public sealed class CollectPosCell : ScrollCellBase
{
    [Child("type")]
    CText mTypeName = null!;

    [Child("location")]
    CText mLocation = null!;

    [Child("location/Region")]
    CText mRegion = null!;

    [Child("belong")]
    CText mBelong = null!;

    [Child("distance")]
    CText mDistance = null!;

    [Child("BtnGo")]
    CButton mBtnGo = null!;

    [Child("BtnShare")]
    CButton mBtnShare = null!;

    [Child("BtnDelete")]
    CButton mBtnDelete = null!;

    CollectPos? mCollectPos;

    public override void Init()
    {
        base.Init();
        Tell(mBtnGo, CollectPosPanel.CLICK_GOTO);
        Tell(mBtnDelete, CollectPosPanel.CLICK_DELETE);
        mBtnShare.Clicked.Add(OnClickShareHandler);
        mBtnShare.Owner.SetActive(SharePosSubPanelService.SharesPlaces);

        void Tell(CButton button, int what) =>
            button.Clicked.Add(() =>
            {
                if (mCollectPos is { } place)
                    Raise(what, place.nPosX, place.nPosY);
            });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mCollectPos = value as CollectPos;
        if (mCollectPos is not { nPosX: var x, nPosY: var y } place)
            return;
        var unknown = API.Text.GetUIString("UI_QuestionMask");
        mTypeName.text = place.strName;
        mLocation.text = Hidden(place)
            ? API.Text.GetUIString("UICollect1", unknown, unknown)
            : API.Text.GetUIString("UICollect1", x, y);
        mRegion.text = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y));
        // While a place is secret, hide its owner as well.
        mBelong.text =
            place.strBelong.Length == 0 ? API.Text.GetUIString("UICollect11")
            : Hidden(place) && place.strBelong != API.Role.Name ? unknown
            : place.strBelong;
        mDistance.text = IntVector2.Distance(WorldSceneService.Home(), new(x, y)).ToString();
    }

    static bool Hidden(CollectPos place) => RuinsBattleDataService.Hides(place.nPosX, place.nPosY);

    void OnClickShareHandler()
    {
        if (mCollectPos is not { } place)
            return;
        if (Hidden(place))
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        else
            Raise(
                CollectPosPanel.CLICK_SHARE,
                SharePosSubPanelService.ShareType.DecarePosFromCollectUI,
                place.nPosX,
                place.nPosY,
                place.strName
            );
    }
}
