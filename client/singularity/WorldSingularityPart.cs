namespace Ordovan.GameLogic.UI;

/// <summary>
/// The tab about singularities: their kinds, the number of searches that explorers can still make today, and what is
/// known about the one near the player's city.
/// </summary>
[Layout("OperationActivityPanel", "WorldSingularityPart")]
public sealed class WorldSingularityPart(SceneObject go) : ISubUI(go)
{
    [Child("BtnSearch")]
    CButton mSearchBtn = null!;

    [Child("imgShadow/TxTScrollView/Viewport/Content")]
    CText mtips = null!;

    [Child("Tips2")]
    CText mtips2 = null!;

    [Child("Desc")]
    CText mWhatToDo = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVerticalScrollRect = null!;

    /// <summary>The tile that the search button shows on the map. It comes from the server's last answer.</summary>
    IntVector2 rumouredTile;

    public override void OnStart()
    {
        base.OnStart();
        mSearchBtn.Clicked.Add(() => API.GoToTools.GoToTile(rumouredTile));
        mSearchBtn.Owner.SetActive(false);
        loopVerticalScrollRect.SetCellClass<SingulairtySeedScrollItem>();
        Subscriptions.Receive<SingularityRumour>(
            SingularityRumourAnswers.SC_QUERY_SINGU_SEED_INFO,
            OnReceiveSinguSeedInfo
        );
        Subscriptions.Follow(RolePropertyManager.SINGULARITY_COUNT, ShowSearchesLeft);
        Subscriptions.Listen(EventDefine.ArmiesOnTile_Change, _ => ShowSearchesLeft());
        Subscriptions.Request(Ask);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        ShowSearchesLeft();
        ShowKinds();
        Ask();
    }

    void Ask()
    {
        if (Active)
            Helper.Net.Send(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED);
    }

    void ShowSearchesLeft()
    {
        if (Active)
            mtips.text = API.Text.GetUIString(
                "UI_ExploringSingularityInWorldTips",
                ExplorerMarch.SearchesLeftToday,
                Explorers.SearchesPerDay
            );
    }

    void ShowKinds() =>
        loopVerticalScrollRect.Fill(
            (Tables.Get<Dbase_configSer>()?.Kinds ?? [])
                .Select(static kind => new SingulairtySeedScrollItemData(
                    "qiyidian_" + kind,
                    MapSprites.GetBuilding(CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY, kind)
                ))
                .ToList()
        );

    /// <summary>Shows what is known about the singularity near the player's city.</summary>
    void OnReceiveSinguSeedInfo(SingularityRumour rumour)
    {
        if (WorldMapManager.Instance?.GetArea(rumour.X, rumour.Y) is not { } area)
            return;
        rumouredTile = new(rumour.X, rumour.Y);
        mSearchBtn.Owner.SetActive(rumour.Knowledge != SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED);
        (mtips2.text, var adviceKey) = rumour.Knowledge switch
        {
            SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED => (" ", "Singularity_None"),
            SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL => (
                // "People speak of something strange near {0}."
                API.Text.GetUIString("UI_ExploringSingularityViews1", GetHint(rumour, area)),
                "Singularity_How"
            ),
            _ => (
                // "Found: {0}."
                API.Text.GetUIString("UI_ExploringSingularityViews3", API.Text.GetUIString(rumour.Name)),
                "Singularity_Study"
            ),
        };
        mWhatToDo.text = API.Text.GetUIString(adviceKey);
    }

    /// <summary>Returns the hint at the place of a hidden singularity. This server only names the region.</summary>
    static string GetHint(SingularityRumour rumour, Area area) =>
        rumour.Hint switch
        {
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_CLIMATE => API.Text.GetUIString(
                API.Buff.GetClimateBuff((int)area.climate)?.BuffName ?? ""
            ),
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_TERRAIN => API.Text.GetUIString(area.layer.ToString()),
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION => API.Text.GetRegionName(
                WorldMapManager.ProvinceOf(area.index)
            ),
            _ => "",
        };
}

/// <summary>A kind of singularity.</summary>
/// <param name="ItemName">The text key of its name.</param>
public sealed record SingulairtySeedScrollItemData(string ItemName, Sprite? ItemTexture);

/// <summary>A kind of singularity in the list.</summary>
[Layout("SingulairtySeedScrollItem")]
public sealed class SingulairtySeedScrollItem : ScrollCellBase
{
    [Child("rawTex")]
    CImage cRawImage = null!;

    [Child("imgNameBg/text")]
    CText nameTxt = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SingulairtySeedScrollItemData kind)
            return;
        cRawImage.OverrideSprite = kind.ItemTexture;
        nameTxt.text = API.Text.GetUIString("UI_Item_Num", API.Text.GetUIString(kind.ItemName));
    }
}
