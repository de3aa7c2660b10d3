namespace Ordovan.GameLogic.Service;

/// <summary>
/// The manager of the data services. It decides when they exist: two from the start, those in the login list after the
/// login screen, and those in the entry list anew at each entry into the game.
/// </summary>
public sealed class DataServiceManager : ServiceBaseManager
{
    static readonly Type[] loginServices =
    [
        typeof(WorldRegionService),
        typeof(RedTipperService),
        typeof(FogWarService),
        typeof(WorldViewService),
        typeof(MarchTransPortService),
        typeof(GuideDataService),
        typeof(GeneralInfoService),
        typeof(PubNewsService),
        typeof(ArmyInfoService),
        typeof(MaterialInfoService),
        typeof(MailDataService),
        typeof(AllianceService),
        typeof(FriendsDataService),
        typeof(AllianceBattleDataService), // Not in use: an empty service.
        typeof(CollectPosService),
        typeof(CitySkinDataService),
        typeof(StratagemDataService),
        typeof(TileBuffDataSvr),
        typeof(HeroBuffDataSvr),
        typeof(HeadDataSvr),
        typeof(HeroTalentDataService),
        typeof(HeroAssistDataService),
        typeof(HeroBondDataService),
        typeof(HeroEquipDataService),
        typeof(HeroSoldierDataService),
        typeof(PersonalBuildDataService),
        typeof(AllianceActivityDataService),
        typeof(MapCurtainService),
        typeof(NWelfareDataService),
        typeof(RedPointDataService),
        typeof(CollectDataService),
        typeof(VivuzovedTradeDataService),
        typeof(PlayerMedalDataService),
        typeof(SingularityDataService),
        typeof(ChallengeDataService),
        typeof(GuaFightDataSvr),
        typeof(PlayerResDataService),
        typeof(CelebrationService),
    ];

    static readonly Type[] entryServices =
    [
        typeof(GameTimeService),
        typeof(BattleComputerService),
        typeof(TaskDataService),
        typeof(ChatDataService),
        typeof(CommonFuncService),
        typeof(CityInfoService),
        typeof(CapitalService),
        typeof(ResourceInfoService),
        typeof(PlayerGridInfoService),
        typeof(WorldTrendDataService),
        typeof(AchievementRecordService),
        typeof(BattleArenaDataService),
        typeof(WarScoreService),
        typeof(RuinsBattleDataService),
        typeof(IslandService),
        typeof(AllianceNoticeDataService),
        typeof(DropItemDataService),
        typeof(ShopDataService),
        typeof(LoginWindowService),
        typeof(ForceIncreaseDataService),
        typeof(BattleReportDataService),
        typeof(InnerBuildUpgradeRewardDataSvr),
        typeof(ResearchDataSvr),
        typeof(NoticeDataService),
    ];

    public override void Init()
    {
        base.Init();
        Open<CommonMessageService>();
        Open<CityConvertService>();
    }

    /// <summary>Opens the data services that are needed after the login screen.</summary>
    public void LoginOpen() => OpenAll(loginServices);

    /// <summary>Closes the data services that <see cref="LoginOpen"/> has opened.</summary>
    public void LoginClose() => CloseAll(loginServices);

    /// <summary>Opens the data services that start anew at each entry into the game.</summary>
    public void OpenEntryService() => OpenAll(entryServices);

    /// <summary>Closes the data services that <see cref="OpenEntryService"/> has opened.</summary>
    public void CloseEntryService() => CloseAll(entryServices);

    void OpenAll(Type[] list)
    {
        foreach (var key in list)
            Open(key);
    }

    void CloseAll(Type[] list)
    {
        foreach (var key in list)
            Close(key);
    }
}
