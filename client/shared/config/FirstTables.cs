namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The tables that role creation, the main screen and the city need when they open. They are loaded during startup, a
/// few per frame, so that no frame stutters later.
/// </summary>
public static class FirstTables
{
    const int AtOnce = 8;

    public static void Warm(ConfigLoader loader)
    {
        foreach (var few in all.Chunk(AtOnce))
            loader.AddCall(completed =>
            {
                foreach (var fetch in few)
                    fetch();
                completed();
            });
    }

    static readonly Action[] all =
    [
        // role creation
        Table<CreateRole_ContinentSerializer>,
        Table<CreateRole_ProvinceSerializer>,
        Table<CreateRole_ProvinceStateSerializer>,
        Table<WorldTextsBornSerializer>,
        Table<RandomNameSerializer>,
        Table<RoleHeadInfoSerializer>,
        Xml<DJoinCountrySer>,
        Xml<DServerKindSer>,
        Xml<DRoleHeadRoleSer>,
        // main screen
        Table<HeroSerializer>,
        Table<HeroPropPackSerializer>,
        Table<HeroScoreSerializer>,
        Table<SoldierSubTypeLvSerializer>,
        Table<NobilityConfSerializer>,
        Table<PrestigeLevelSerializer>,
        Table<SystemBroadCastSerializer>,
        Table<BufferSerializer>,
        Table<EffectTypeSerializer>,
        Table<RewardSerializer>,
        Xml<DItemPicSer>,
        Xml<DItemPropInfoSer>,
        Xml<DLoginRewardSerializer>,
        Xml<TaskMainSerializer>,
        Xml<DCDialogSer>,
        Xml<DSubSoldierTypeInfoSer>,
        Xml<StyleConfSerializer>,
        // city
        City<InnerCityBuildSerializer>,
        City<InnerCityChunkSerializer>,
        City<InnerArmyLineSerializer>,
        City<MainCitySceneConfigSerializer>,
        City<NpcSerializer>,
        City<AreaInfoRecSerializer>,
        City<DailyAffairsSerializer>,
        Table<InnerCityLevelupSerializer>,
        Table<InnerCityBuildFuncSerializer>,
        Table<InnerCityStateDisplaySerializer>,
        Table<BuildDetailTileSerializer>,
        Table<BuildSpeedUpSerializer>,
        Table<TaxationSerializer>,
        Table<CostTaxationConfigSerializer>,
        Table<PercentBuildSerializer>,
        Table<ResPercentBuildSerializer>,
        Table<CityPropPackSerializer>,
        Table<EffectSerializer>,
        Table<AreaUnlockArmySerializer>,
        Table<NpcAIConfSerializer>,
        Table<NpcConditionSerializer>,
        Table<NpcActionSerializer>,
        Table<npc_army_confSerializer>,
        Xml<UpgradeCitySerializer>,
        Xml<DSceneEffectColorSer>,
        Xml<DCDialogInnerBuildKVSer>,
        Xml<DCDialogInnerNPCKVSer>,
        // buildings
        Table<CastleDetailSerializer>,
        Table<StorageDetailSerializer>,
        Table<WallDetailSerializer>,
        Table<TavernDetailSerializer>,
        Table<FarmlandDetailSerializer>,
        Table<MillDetailSerializer>,
        Table<MetalDetailSerializer>,
        Table<StoneDetailSerializer>,
        Table<InfantryDetailSerializer>,
        Table<CavalryDetailSerializer>,
        Table<ArcherDetailSerializer>,
        Table<TaxationDetailSerializer>,
        Table<EmbassyDetailSerializer>,
        Table<CommanderHouseDetailSerializer>,
        Table<TradeDetailSerializer>,
    ];

    static void Table<T>()
        where T : Serializer, ITableFile => API.Serial.GetSerializer<T>();

    static void City<T>()
        where T : Serializer, ICityStyleFile => API.Serial.GetCityStyleSerializer<T>();

    static void Xml<T>()
        where T : XmlSerializer, ITableFile, new() => API.Serial.GetXmlSerializer<T>();
}
