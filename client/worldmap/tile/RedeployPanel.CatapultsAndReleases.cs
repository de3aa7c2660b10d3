namespace Ordovan.GameLogic.UI;

// Catapults, and the release of cities to other members of the alliance. The server is asked about each city that the
// player clicks.
public sealed partial class RedeployPanel
{
    /// <summary>
    /// The state of the alliance's catapult for a shot at the clicked city, or null if the server hasn't sent it.
    /// </summary>
    CatapultState? catapult;

    /// <summary>The choice that the player has for a member's city, or null if the server hasn't sent it.</summary>
    ReleaseChoice? releaseChoice;

    /// <summary>
    /// The packed coordinate of the building for which <see cref="RequestCityOptions"/> was last called, or null. A
    /// building can become known later than its tile.
    /// </summary>
    uint? requestedCity;

    /// <summary>Asks the server what is possible at this city, as far as the player's rights allow it.</summary>
    public void RequestCityOptions()
    {
        catapult = null;
        releaseChoice = null;
        requestedCity = mBuildInfo?.Coord;
        if (mBuildInfo is not { } city || Alliance.Length == 0 || city.AllianceName.Length == 0)
            return;
        var isOurs = IsOwnAlliance(city.AllianceName);
        if (!isOurs || city.IsAtWar)
            Stratagems?.AskStratagemState(BuildingTile.x, BuildingTile.y);
        if (city.CityType == CityType.CONF_CITY_TYPE_S)
            return;
        if (!isOurs && HasRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
            RedeployPanelService.AskAboutCatapult(BuildingTile);
        else if (isOurs && HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP))
            RedeployPanelService.AskAboutRelease(BuildingTile);
    }

    /// <summary>
    /// Updates the window when the stratagems at the city have arrived. The card can grow, and a direct attack can
    /// become possible.
    /// </summary>
    public void OnStratagems()
    {
        var oldCardHeight = mCard.Size.Y;
        ShowTips();
        ShowCommands();
        if (mCard.Size.Y > oldCardHeight)
            anchor.SetOnSettled(MoveIntoView);
    }

    // ---------- catapults

    public void OnCatapult(CatapultState state)
    {
        // Ignore the answer if the player looks at another city by now.
        if (mBuildInfo is null || new IntVector2(state.X, state.Y) != BuildingTile)
            return;
        catapult = state;
        ShowCommands();
    }

    /// <summary>
    /// Updates how much the alliance has of its currency "orders". Members can earn and spend it while the player looks
    /// at a city.
    /// </summary>
    public void OnOrders(int orders)
    {
        if (catapult is not null)
            catapult = catapult with { Orders = orders };
        if (releaseChoice is not null)
            releaseChoice = releaseChoice with { Orders = orders };
    }

    bool CanUseCatapult =>
        catapult
            is {
                Result: not (
                    ThrowToneErrCode.CATE_NOT_GUILD
                    or ThrowToneErrCode.CATE_POWER_NOTFILL
                    or ThrowToneErrCode.CATE_NOTCAN_SELF
                )
            };

    void OnClickThrowTone()
    {
        if (catapult is null)
            return;
        // The window itself shows that the alliance has too few orders, or that the catapult is being loaded.
        var canConfirm =
            catapult.Result
            is ThrowToneErrCode.CATE_SUCCEED
                or ThrowToneErrCode.CATE_GUILDORDER_NOTFILL
                or ThrowToneErrCode.CATE_CAT_CD;
        if (canConfirm)
            API.UIService.Open<ThrowToneTipsPanelSvr>(catapult);
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ThrowToneErr_" + catapult.Result));
    }

    // ---------- release of cities

    public void OnReleaseChoice(ReleaseChoice choice)
    {
        // Ignore the answer if the player looks at another city by now.
        if (mBuildInfo is null || new IntVector2(choice.X, choice.Y) != BuildingTile)
            return;
        releaseChoice = choice;
        ShowCommands();
    }

    bool CanRelease(CityDeclareEnum choice) => releaseChoice?.Choice == choice;

    /// <summary>Asks for a confirmation to release a member's city, or to stop that again.</summary>
    void ConfirmRelease(CityDeclareEnum choice)
    {
        if (releaseChoice is null || mBuildInfo is null)
            return;
        var province = WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(BuildingTile.x, BuildingTile.y));
        if (
            choice == CityDeclareEnum.OK
            && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
            && Tables.Get<DAncientCInfoSer>()?.GetData(province)?.isCore == TableFlag.Yes
        )
            API.CommonUI.ShowSystemText(API.Text.GetSysString("system_cant_declare_ancient_core_city"));
        else
            API.UIService.Open<CityDeclarePanelSvr>(releaseChoice with { Choice = choice });
    }
}
