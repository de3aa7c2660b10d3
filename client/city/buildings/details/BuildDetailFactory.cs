namespace Ordovan.GameLogic.BuildDetailsLogic;

/// <summary>
/// The details of each kind of building. In a branch city, some kinds have different details than in a main city.
/// </summary>
public sealed class BuildDetailFactory
{
    readonly Dictionary<int, Func<BaseBuildDetail>> constructors = [];

    /// <summary>Registers the details of all kinds of buildings.</summary>
    /// <param name="MainCity">Whether the city is a main city. Some buildings of a branch city have other
    /// details.</param>
    public void Init(bool MainCity)
    {
        constructors.Clear();
        RegisterMainCity();
        if (!MainCity)
            RegisterSubCity();
    }

    public void Register<T>(BuildType key)
        where T : BaseBuildDetail, new()
    {
        if (!constructors.TryAdd((int)key, static () => new T()))
            LogHelper.LogError(key, ":has Contains");
    }

    /// <summary>
    /// Creates the details of a kind of building. Their table may still be loading then. Returns null if there are no
    /// details for this kind.
    /// </summary>
    public BaseBuildDetail? Create(int mBuildType, int Level)
    {
        var kind = constructors.ContainsKey(BuildingKinds.BranchOffset + mBuildType)
            ? BuildingKinds.BranchOffset + mBuildType
            : mBuildType;
        if (!constructors.TryGetValue(kind, out var create))
            return null;
        var detail = create();
        detail.Init(kind, Level);
        return detail;
    }

    public void Destroy() => constructors.Clear();

    void RegisterMainCity()
    {
        Register<CastleBuildDetail>(BuildType.BUILD_TYPE_CASTLE);
        Register<InfantryBuildDetail>(BuildType.BUILD_TYPE_REDIF_INFANTRY);
        Register<CavalryBuildDetail>(BuildType.BUILD_TYPE_REDIF_CAVALRY);
        Register<ArcherBuildDetail>(BuildType.BUILD_TYPE_REDIF_ARCHER);
        Register<BarracksBuildDetail>(BuildType.BUILD_TYPE_BARRACKS);
        Register<TavernBuildDetail>(BuildType.BUILD_TYPE_PUB);
        Register<EmbassyBuildDetail>(BuildType.BUILD_TYPE_EMBASSY);
        Register<CropFacBuildDetail>(BuildType.BUILD_TYPE_CROP_FAC);
        Register<WoodFacBuildDetail>(BuildType.BUILD_TYPE_WOOD_FAC);
        Register<MetalFacBuildDetail>(BuildType.BUILD_TYPE_METAL_FAC);
        Register<StoneFacBuildDetail>(BuildType.BUILD_TYPE_STONE_FAC);
        Register<TaxationBuildDetail>(BuildType.BUILD_TYPE_TAXATION);
        Register<TradeBuildDetail>(BuildType.BUILD_TYPE_TRADE);
        Register<StorageBuildDetail>(BuildType.BUILD_TYPE_STORAGE);
        Register<WallBuildDetail>(BuildType.BUILD_TYPE_WALL);
        Register<TechnologyBuildDetail>(BuildType.BUILD_TYPE_TECHNOLOGY_CENTER);
        Register<CultureBuildDetail>(BuildType.BUILD_TYPE_CULTURE_CENTER);
        Register<DrillGroundBuildDetail>(BuildType.BUILD_TYPE_DRILL_GROUND);
        Register<AllianceBarracksBuildDetail>(BuildType.BUILD_TYPE_ALLIANCE_BARRACKS);
        Register<TowerBuildDetail>(BuildType.BUILD_TYPE_BARTIZAN);
        Register<TrapBuildDetail>(BuildType.BUILD_TYPE_TRAP);
        // For the advisors' hall, the window only shows the description, because the table "BuildDetailTile" has no
        // columns for this building.
        Register<TrapBuildDetail>(BuildType.ASSIST_GENERAL);
        Register<FarmlandBuildDetail>(BuildType.BUILD_TYPE_FARMLAND);
        Register<MillBuildDetail>(BuildType.BUILD_TYPE_Mill);
        Register<MetalBuildDetail>(BuildType.BUILD_TYPE_METAL);
        Register<StoneBuildDetail>(BuildType.BUILD_TYPE_STONE);
        Register<InnerSeaTradeBuildDetail>(BuildType.BUILD_TYPE_SHIPYARD);
    }

    void RegisterSubCity()
    {
        Register<SubCastleBuildDetail>(BuildType.BUILD_TYPE_SUB_CASTLE);
        Register<InfantryBuildDetail>(BuildType.BUILD_TYPE_SUB_REDIF_INFANTRY);
        Register<CavalryBuildDetail>(BuildType.BUILD_TYPE_SUB_REDIF_CAVALRY);
        Register<ArcherBuildDetail>(BuildType.BUILD_TYPE_SUB_REDIF_ARCHER);
        Register<SubBarracksBuildDetail>(BuildType.BUILD_TYPE_SUB_COMMANDER_HOUSE);
        Register<SubTavernBuildDetail>(BuildType.BUILD_TYPE_SUB_PUB);
        Register<EmbassyBuildDetail>(BuildType.BUILD_TYPE_SUB_EMBASSY);
        // These four buildings increase the yield of the fields, in branch cities as in the main city.
        Register<CropFacBuildDetail>(BuildType.BUILD_TYPE_SUB_CROP_FAC);
        Register<WoodFacBuildDetail>(BuildType.BUILD_TYPE_SUB_WOOD_FAC);
        Register<MetalFacBuildDetail>(BuildType.BUILD_TYPE_SUB_METAL_FAC);
        Register<StoneFacBuildDetail>(BuildType.BUILD_TYPE_SUB_STONE_FAC);
        Register<SubTaxationBuildDetail>(BuildType.BUILD_TYPE_SUB_TAXATION);
        Register<TradeBuildDetail>(BuildType.BUILD_TYPE_SUB_TRADE);
        Register<SubStorageBuildDetail>(BuildType.BUILD_TYPE_SUB_STORAGE);
        Register<WallBuildDetail>(BuildType.BUILD_TYPE_SUB_WALL);
        Register<TechnologyBuildDetail>(BuildType.BUILD_TYPE_SUB_TECHNOLOGY_CENTER);
        Register<CultureBuildDetail>(BuildType.BUILD_TYPE_SUB_CULTURE_CENTER);
        Register<DrillGroundBuildDetail>(BuildType.BUILD_TYPE_SUB_DRILL_GROUND);
        Register<AllianceBarracksBuildDetail>(BuildType.BUILD_TYPE_SUB_ALLIANCE_BARRACKS);
        Register<SubTowerBuildDetail>(BuildType.BUILD_TYPE_SUB_BARTIZAN);
        Register<SubTrapBuildDetail>(BuildType.BUILD_TYPE_SUB_TRAP);
        Register<SubFarmlandBuildDetail>(BuildType.BUILD_TYPE_SUB_FARMLAND);
        Register<SubMillBuildDetail>(BuildType.BUILD_TYPE_SUB_Mill);
        Register<SubMetalBuildDetail>(BuildType.BUILD_TYPE_SUB_METAL);
        Register<SubStoneBuildDetail>(BuildType.BUILD_TYPE_SUB_STONE);
    }
}
