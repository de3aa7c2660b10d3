namespace Ordovan.GameLogic.UI;

/// <summary>
/// The tab about strange places: which kinds there are, how many searches explorers have left today, and what is known
/// about the place near the player's city.
/// </summary>
[Layout("OperationActivityPanel", "WorldSingularityPart")]
public sealed class WorldSingularityPart(SceneObject go) : ISubUI(go)
{
    const int First = 3;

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

    /// <summary>The tile that the server's last answer was about.</summary>
    IntVector2 place;

    public override void OnStart()
    {
        base.OnStart();
        mSearchBtn.Clicked.Add(() => API.GoToTools.GoToTile(place));
        mSearchBtn.Owner.SetActive(false);
        loopVerticalScrollRect.SetCellClass<SingulairtySeedScrollItem>();
        Subscriptions.Receive(EstateAnswers.SC_QUERY_SINGU_SEED_INFO, args => OnReceiveSinguSeedInfo(args, First));
        Subscriptions.Follow(RolePropertyManager.SINGULARITY_COUNT, ShowLeft);
        Subscriptions.Listen(EventDefine.ArmiesOnTile_Change, _ => ShowLeft());
        Subscriptions.Request(Ask);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        ShowLeft();
        ShowKinds();
        Ask();
    }

    void Ask()
    {
        if (Active)
            PersonalBuildDataService.QueryWorldSingularitySeed();
    }

    void ShowLeft()
    {
        if (Active)
            mtips.text = API.Text.GetUIString(
                "UI_ExploringSingularityInWorldTips",
                ExplorerMarch.SearchesLeftToday,
                Explorers.ADay
            );
    }

    void ShowKinds()
    {
        loopVerticalScrollRect.SetObjectsToFill(
            (Tables.Get<Dbase_configSer>()?.Kinds ?? [])
                .Select(static kind => new SingulairtySeedScrollItemData(
                    "qiyidian_" + kind,
                    MapSprites.OfBuilding(CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY, kind)
                ))
                .ToList()
        );
        loopVerticalScrollRect.RefillCells();
    }

    void OnReceiveSinguSeedInfo(VarStore args, int at)
    {
        var result = (SINGULARITY_SEED_RESULT)args.GetInt(at);
        var x = args.GetInt(at + 1);
        var y = args.GetInt(at + 2);
        var name = args.GetWideStr(at + 4);
        if (WorldMapManager.Instance?.GetArea(x, y) is not { } area)
            return;
        var hint = (SINGULARITY_FILTER_TYPE)args.GetInt(at + 3) switch
        {
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_CLIMATE => API.Text.GetUIString(
                API.Buff.GetClimateBuff((int)area.climate)?.BuffName ?? ""
            ),
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_TERRAIN => API.Text.GetUIString(area.layer.ToString()),
            SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION => API.Text.GetRegionName(
                WorldMapManager.GetRegionProvinceId(area.index)
            ),
            _ => "",
        };
        place = new(x, y);
        mSearchBtn.Owner.SetActive(result != SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED);
        mtips2.text = result switch
        {
            SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED => " ",
            SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_BIG
            or SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_OTHER when name.Length > 0 => API.Text.GetUIString(
                "UI_ExploringSingularityViews3",
                API.Text.GetUIString(name)
            ),
            >= SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL
            and <= SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_OTHER => API.Text.GetUIString(
                "UI_ExploringSingularityViews1",
                hint
            ),
            _ => "",
        };
        mWhatToDo.text = API.Text.GetUIString(
            result switch
            {
                SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED => "Singularity_None",
                SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL => "Singularity_How",
                _ => "Singularity_Study",
            }
        );
    }
}

/// <summary>A kind of strange place.</summary>
/// <param name="ItemName">The text key of its name.</param>
public sealed record SingulairtySeedScrollItemData(string ItemName, Sprite? ItemTexture);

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
