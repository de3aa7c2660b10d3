namespace Ordovan.GameLogic.UI;

/// <summary>
/// A tab for each kind of look, with a strip of looks to scroll through. The one in the middle is selected.
/// </summary>
[Layout("ChangeSkinPanel")]
public sealed partial class ChangeSkinPanel : IPanel
{
    // Raised with the look that the player buys, upgrades or resets.
    public const int BUY_EVENT = 1000;
    public const int Upgrade = 1002;
    public const int Reset = 1003;

    /// <summary>Raised with the kind and the id of the look that the player wants to use.</summary>
    public const int USE_EVENT = 1001;

    /// <summary>Raised when the player should see the new look of their city from inside.</summary>
    public const int CLICK_INNER_CITY = 2000;

    /// <summary>The id of the soldier type shown around the war flag.</summary>
    const int PreviewSoldier = 16004;

    /// <summary>The aspect ratio of the pictures of flags, ships and marches.</summary>
    const float PictureAspect = 7 / 6f;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("Tabs")]
    CToggleGroup mSkinToggle = null!;

    [Child("Strip")]
    LScrollRect mDisplayLoopRect = null!;

    [Child("Strip/Content/Grid")]
    LoopGrid mLoopGird = null!;

    [Child("Show/Photo1")]
    SceneObject mPhoto1 = null!;

    [Child("Show/Photo1/City")]
    CRawImage mCityImg = null!;

    [Child("Show/Photo2")]
    SceneObject mPhoto2 = null!;

    [Child("Show/Photo2/Backdrop")]
    CRawImage mPhotoRawImage = null!;

    [Child("Show/Photo2/Soldiers")]
    SceneObject msoilderPhoto = null!;

    [Child("MainPart/Notice")]
    CText mNoticeText = null!;

    STYLE_TYPE mTabIndex = STYLE_TYPE.STYLE_TYPE_INNER;
    LoopGridItem? mLoopGridItem;
    SoldierFormationUI? mSoldierFormationUI;

    static StyleConfSerializer? Table => Tables.Get<StyleConfSerializer>();
    static ChangeSkinPanelService? OwnedLooks => API.UIService.Running<ChangeSkinPanelService>();

    static bool IsOwned(StyleConfInfo look) => OwnedLooks?.GetOuterStyle(look.ID) is not null;

    /// <summary>Returns the level of a look that the player owns, or the one at which they can buy it.</summary>
    public static int GetLevel(StyleConfInfo look) => OwnedLooks?.GetOuterStyle(look.ID)?.Level ?? look.Level;

    public STYLE_TYPE TabIndex
    {
        get => mTabIndex;
        set
        {
            mTabIndex = value;
            mPhoto1.SetActive(value != STYLE_TYPE.STYLE_TYPE_WARFLAG);
            mPhoto2.SetActive(value == STYLE_TYPE.STYLE_TYPE_WARFLAG);
            mNoticeText.text = API.Text.GetUIString(
                value switch
                {
                    STYLE_TYPE.STYLE_TYPE_WARFLAG => "ChangeSkinPanel003", // "War flags stand among your soldiers."
                    STYLE_TYPE.STYLE_TYPE_SHIPFLAG => "ChangeSkinPanel012", // "Others see this when your armies sail."
                    STYLE_TYPE.STYLE_TYPE_MARCHFLAG => "ChangeSkinPanel011", // "Others see this when your armies…"
                    _ => "UI_ChangeSkin_04", // "This is how your city looks."
                }
            );
            UpdateUI();
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        API.UITools.SetRawImage(mPhotoRawImage, ResourceDefine.HeroPhotoPath, "Battle3");
        mSoldierFormationUI = new(msoilderPhoto, Deep);
        mSoldierFormationUI.Show(PreviewSoldier);
        mCloseBtn.Clicked.Add(Close);
        StartButtons();
        mSkinToggle.OnNotifyToggleOnEvent.Add(OnToggleGroupChanged);
        mLoopGird.Init();
        mLoopGird.BindUpdateCall(UpdateRollView);
        mLoopGird.DragRollStopCall = mLoopGird.ClickMoveStopCall = RollStoped;
        Subscriptions.Follow(RolePropertyManager.OUTERCITYSTYLE, OuterCityStyleChange);
        Subscriptions.FollowAll(UpdateSel, usedLookProperties);
    }

    /// <summary>Opens the window with one kind of looks.</summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<ChangeSkinPanelService.Arguments>() is { } arguments)
            mSkinToggle.SelectedIndex((int)arguments.Kind);
        else
            TabIndex = STYLE_TYPE.STYLE_TYPE_INNER;
    }

    public override void OnDestroy()
    {
        mLoopGird.DestroyLoopGrid();
        mSoldierFormationUI?.OnDestroy();
        base.OnDestroy();
    }

    static readonly string[] usedLookProperties =
    [
        RolePropertyManager.WARSTYLE,
        RolePropertyManager.INNERCITYSTYLE,
        RolePropertyManager.OUTERCITYSTYLE,
        RolePropertyManager.BOAT_STYLE,
        RolePropertyManager.MARCH_STYLE,
    ];

    static int GetUsedLook(STYLE_TYPE kind) =>
        kind switch
        {
            STYLE_TYPE.STYLE_TYPE_INNER => API.Role.InnerCityStyle,
            STYLE_TYPE.STYLE_TYPE_OUTER => API.Role.OuterCityStyle,
            STYLE_TYPE.STYLE_TYPE_WARFLAG => API.Role.WarStyle,
            STYLE_TYPE.STYLE_TYPE_SHIPFLAG => API.Role.BoatStyle,
            _ => API.Role.MarchStyle,
        };

    void OnToggleGroupChanged(CToggle toggle) => TabIndex = (STYLE_TYPE)toggle.ToggleIndex;

    /// <summary>Reloads the tiles, because the player's city can be visible on the map behind this window.</summary>
    static void OuterCityStyleChange()
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
            WorldMapManager.Instance.RequestView(all: true);
    }

    // ---------- strip

    public void UpdateUI()
    {
        if (Table?.GetData(mTabIndex) is not { } allLooks)
            return;
        var listedLooks = allLooks.FindAll(row => row.Source != LookSource.Other || IsOwned(row));
        mLoopGird.ClearData();
        // Don't scroll if there is only one look.
        mLoopGird.bOpenClickMoveToMid = mDisplayLoopRect.Horizontal = listedLooks.Count > 1;
        mLoopGird.AddDataList([.. listedLooks], listedLooks.FindLastIndex(row => row.ID == GetUsedLook(mTabIndex)));
        if (listedLooks.Count > 1)
            return;
        foreach (var item in mLoopGird.Items)
            item.Owner.SetActive(ReferenceEquals(item, mLoopGird.midItem));
    }

    /// <summary>Fills a place in the strip of looks.</summary>
    /// <param name="bFirstMid">Whether this look is in the middle, and therefore selected.</param>
    void UpdateRollView(LoopGridItem item, bool bFirstMid)
    {
        if (item.oData is not StyleConfInfo row)
            return;
        if (bFirstMid)
        {
            mLoopGridItem = item;
            ShowSel(row);
        }
        if (item.Transform.Find("icon")?.Owner.Get<CRawImage>() is { } icon)
            ShowPicture(icon, row);
    }

    /// <summary>Selects the look in the middle after the strip has stopped.</summary>
    void RollStoped(LoopGridItem? item)
    {
        mLoopGridItem = item;
        if (item?.oData is StyleConfInfo row)
            ShowSel(row);
    }

    // ---------- pictures

    /// <summary>
    /// Returns the picture of the player's own level or, for a look they don't own, of the first level on sale.
    /// </summary>
    static string GetPicture(StyleConfInfo row) => GetEntryForLevel(row.ImgArray, Math.Max(row.Level, GetLevel(row)));

    /// <summary>Returns the entry for a level, counted from 1, or an empty text if there is none.</summary>
    static string GetEntryForLevel(string[] list, int level) =>
        level >= 1 && level <= list.Length ? list[level - 1] : "";

    /// <summary>
    /// Shows the picture of a look. The height stays as in the layout, and the width follows from the picture.
    /// </summary>
    static void ShowPicture(CRawImage image, StyleConfInfo row)
    {
        var aspect = PictureAspect;
        if (row.Type is not (STYLE_TYPE.STYLE_TYPE_INNER or STYLE_TYPE.STYLE_TYPE_OUTER))
        {
            image.Uv = new(0, 0, 1, 1);
            API.UITools.SetRawImage(image, ResourceDefine.ChinaActivityTexPath, GetPicture(row));
        }
        else if (GetCitySprite(row) is { } city)
        {
            image.Texture = city.Texture;
            image.Uv = city.Uv;
            aspect = city.Area.Width / city.Area.Height;
        }
        image.Box.SizeDelta = image.Box.SizeDelta with { X = image.Box.SizeDelta.Y * aspect };
    }

    /// <summary>
    /// Returns the picture of a look for a city. For the outside of the city, it is the one that the map shows at the
    /// level of the player's main city.
    /// </summary>
    static Sprite? GetCitySprite(StyleConfInfo row)
    {
        if (row.Type != STYLE_TYPE.STYLE_TYPE_OUTER)
            return MapSprites.GetSheet(MapSprites.GetCitySheet(row.ID)).GetValueOrDefault(GetPicture(row));
        var level = API.DataService.Running<CityInfoService>()?.MainCity?.Level ?? 1;
        return MapSprites.GetCity(row.ID, level);
    }
}
