namespace Ordovan.GameLogic.UI;

/// <summary>
/// The panel for upgrading a famous city or a wonder: effects and price of the next level, and the button to start.
/// </summary>
[Layout("FamousCityUpgradePanel")]
public sealed class FamousCityUpgradePanel : IPanel, IFollowsRights
{
    /// <summary>Raised when the player upgrades the city or wonder.</summary>
    public const int CLICK_UPGRADE = 1001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("NameLevel")]
    CText mNameLevel = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Tile")]
    CText mTile = null!;

    [Child("Left/Icon")]
    CImage mIcon = null!;

    [Child("CanLevel")]
    SceneObject mCanLevel = null!;

    [Child("CanLevel/UpgradeEffect")]
    LoopVerticalScrollRect mUpgradeEffect = null!;

    [Child("CanLevel/LoopScrollRect")]
    LoopVerticalScrollRect mLoopScrollRect = null!;

    [Child("CanLevel/CButton")]
    CButton mCButton = null!;

    [Child("CanLevel/CButton/Text")]
    CText mButtonText = null!;

    [Child("CanLevel/Needs")]
    SceneObject mNeeds = null!;

    [Child("CanLevel/CButton/Timer")]
    CText mTimer = null!;

    [Child("MaxLevel")]
    SceneObject mMaxLevel = null!;

    WorldBuildInfo? mbuilInfo;

    /// <summary>The upgrade to the next level, or null at the highest one.</summary>
    FamousCityUpgrade? upgrade;

    /// <summary>The amounts in the building's stores, or null until the server has sent them.</summary>
    Dictionary<int, long>? ResDic;

    bool IsFamousCity => mbuilInfo?.CityType == CityType.CONF_CITY_TYPE_S;
    bool UpGrading => mbuilInfo?.UpgradeTime > GameTime.GetServerTimestamp;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mCButton.Clicked.Add(OnClickCButtonHandler);
        mUpgradeEffect.SetCellClass<BuildLevelUpEffectCell>();
        mLoopScrollRect.SetCellClass<ResLoopScroll>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetCount() > 0)
            mbuilInfo = varStore.Get<WorldBuildInfo>();
        ShowLevelInfo();
    }

    public void ShowStores(Dictionary<int, long> stores)
    {
        ResDic = stores;
        ShowLevelInfo();
    }

    // ---------- display

    void ShowLevelInfo()
    {
        if (mbuilInfo is not { } build)
            return;
        mNameLevel.text = Wording.Level(build.Name, build.Level);
        // "Famous city"
        mTile.text = API.Text.GetUIString(IsFamousCity ? "GuildBuilding_8" : "Redeploy_Wonder");
        mIcon.OverrideSprite = MapSprites.GetBuilding(build.CityType);
        mDes.text = IsFamousCity
            ? AllianceCityTexts.GetFamousCityDescription(build.NativeName)
            : API.Text.GetRegionString(
                Tables.Get<MiracleTexturesSerializer>()?.GetInfo((int)build.CityType)?.Name + "_DES"
            );
        upgrade = GetNextUpgrade(build.Level);
        mCanLevel.SetActive(upgrade is not null);
        mMaxLevel.SetActive(upgrade is null);
        if (upgrade is not { } next)
            return;
        ShowEffects(build, next);
        ShowConditions(next);
        ShowButton(build);
    }

    /// <summary>Returns the upgrade of a famous city or wonder from this level, or null at the highest one.</summary>
    FamousCityUpgrade? GetNextUpgrade(int level)
    {
        if (IsFamousCity)
            return DSerMgr.Ins.GetFamousUpgradeInfo(level) is { UpgradeLvl: > 0 } city
                ? new(
                    city.UpgradeLvl,
                    city.CurrentDuration,
                    city.Era,
                    ReadCost(city.UpgradeCost),
                    FamousCityUpgrade.SecondsOfCity(AllianceCityTexts.GetFamousCityUpgrades(level).Count()),
                    city.AddBuff
                )
                : null;
        return DSerMgr.Ins.GetMiracleUpgradeInfo(level) is { UpgradeLvl: > 0 } wonder
            ? new(
                wonder.UpgradeLvl,
                wonder.CurrentDuration,
                wonder.Era,
                ReadCost(wonder.UpgradeCost),
                wonder.UpgradeTime,
                wonder.AddBuff
            )
            : null;

        static List<(int, long)> ReadCost(List<II_ItemInfo> cost) =>
            cost.ConvertAll(static part => (part.ItemName, (long)part.ItemVaule));
    }

    void ShowEffects(WorldBuildInfo build, FamousCityUpgrade next)
    {
        var currentGuards = DSerMgr.Ins.GetCityNpcRandInfo((int)build.CityType, build.Level);
        var nextGuards = DSerMgr.Ins.GetCityNpcRandInfo((int)build.CityType, next.Level);
        var effects = new List<BuildLevelUpEffect>
        {
            Effect("UIAmryLvl", currentGuards.SoldierLevel, nextGuards.SoldierLevel),
            Effect("UIAmryCnt", currentGuards.Count, nextGuards.Count),
            Effect(
                "UIFortPanel003", // "Durability"
                Helper.worldTileCache.GetTileDetailInfo(build.ServerX, build.ServerY)?.FullWalls,
                next.Walls
            ),
        };
        // Leave out values that don't change.
        effects.RemoveAll(static effect => effect.Current == effect.Next);
        effects.Add(
            new() { PropName = API.Text.GetUIString("UIBuild_Takes"), Next = Wording.PreciseDuration(next.Seconds) }
        );
        if (AllianceCityTexts.GetGain(next.Buff) is { Length: > 0 } gain)
            effects.Insert(0, new() { IsBuffDes = true, PropName = gain });
        mUpgradeEffect.Fill(effects);

        // The current strength of the walls is only known if the player has looked at the building on the map.
        static BuildLevelUpEffect Effect(string name, int? current, int next) =>
            new()
            {
                PropName = API.Text.GetUIString(name),
                Current = current is null ? "" : Wording.FullAmount(current.Value),
                Next = Wording.FullAmount(next),
            };
    }

    void ShowConditions(FamousCityUpgrade next)
    {
        var conditions = new List<ResLoopScrollItemData>();
        mNeeds.SetActive(!UpGrading);
        // Ongoing work has already been paid for.
        if (!UpGrading)
        {
            foreach (var (kind, amount) in next.Cost)
                if (amount > 0 && ResDic?.TryGetValue(kind, out var storedAmount) == true)
                    conditions.Add(new ResLoopScrollItemData().SetResCellData(kind, amount, storedAmount));
            conditions.Add(new ResLoopScrollItemData().SetEraLimt(next.Era));
        }
        mLoopScrollRect.Fill(conditions);
    }

    void ShowButton(WorldBuildInfo build)
    {
        mCButton.Interactable = !UpGrading && ResDic is not null;
        mCButton.LooksDisabled = ObstacleKey is not null;
        // "Being upgraded" / "Upgrade"
        mButtonText.text = API.Text.GetUIString(UpGrading ? "FortUpgradePanel4" : "UIBuildFunc02");
        // The end of the countdown needs no action, because the server then sends the new level.
        if (UpGrading)
            Countdown.Start(mTimer, build.UpgradeTime);
        else
        {
            Countdown.End(mTimer);
            mTimer.text = "";
        }
    }

    /// <summary>
    /// Updates the button. Members without the right can still look at the upgrade and bring goods for it.
    /// </summary>
    public void ShowRights() => ShowLevelInfo();

    /// <summary>The text key of the reason why the player can't start the upgrade, or null.</summary>
    string? ObstacleKey
    {
        get
        {
            if (!API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
                return AllianceRefusals.NoRight;
            if (UpGrading || ResDic is not { } stores)
                return null;
            var era = (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0);
            return upgrade?.FindObstacle(era, kind => stores.GetValueOrDefault(kind));
        }
    }

    void OnClickCButtonHandler()
    {
        if (ObstacleKey is { } obstacleKey)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(obstacleKey));
        else
            Raise(CLICK_UPGRADE);
    }
}
