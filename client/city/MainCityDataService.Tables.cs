namespace Ordovan.GameLogic.Service;

// Access to the city's tables. Some of them depend on the style of the city. The serializer manager loads them and
// unloads idle ones.
public sealed partial class MainCityDataService
{
    static T? CityStyleTable<T>()
        where T : Serializer, ICityStyleFile => API.Serial.GetCityStyleSerializer<T>();

    static T? Table<T>()
        where T : Serializer, ITableFile => Tables.Get<T>();

    /// <summary>
    /// Returns the table row of a kind of building. Kinds without a row in a branch city use that of the main city.
    /// </summary>
    public InnerCityBuildInfo? GetBuildInfo(int mBuildType) =>
        CityStyleTable<InnerCityBuildSerializer>() is { } table
            ? table.GetBuildInfo(mBuildType) ?? table.GetBuildInfo(BuildingKinds.InMainCity(mBuildType))
            : null;

    /// <summary>
    /// Returns what a level of a building brings and costs, or null. Kinds without a row in a branch city use that of
    /// the main city.
    /// </summary>
    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) =>
        Table<InnerCityLevelupSerializer>() is { } table
            ? table.GetInnercityLevelupInfo(mType, mlevel)
                ?? table.GetInnercityLevelupInfo(BuildingKinds.InMainCity(mType), mlevel)
            : null;

    bool IsBranch => mCityObject?.MainCity() == false;

    /// <summary>
    /// The kind of the shown city. In main and branch cities, plots and regions have different places.
    /// </summary>
    int CityType => BuildingKinds.CityType(IsBranch);

    /// <summary>
    /// Returns what a kind of building is for in the city on the screen. A few have another purpose in a branch city.
    /// </summary>
    public string Describe(InnerCityBuildInfo kind)
    {
        var branchKind = IsBranch ? GetBuildInfo(BuildingKinds.BranchOffset + kind.BuildType) : null;
        return API.Text.GetUIString((branchKind ?? kind).BuildDescribe);
    }

    /// <summary>Returns the table row of a plot in the shown city, or null.</summary>
    public InnerCityChunkInfo? GetInnerCityChunkInfo(int mChunkID) =>
        CityStyleTable<InnerCityChunkSerializer>()?.GetInnerCityChunkInfo(mChunkID, CityType);

    public DictionaryEx<int, InnerCityChunkInfo>? GetCityChunkDic() =>
        CityStyleTable<InnerCityChunkSerializer>()?.GetDic(CityType);

    public AreaInfoRecInfo? GetRegionConfigInfo(int RegionID) =>
        CityStyleTable<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(RegionID, CityType);

    public DictionaryEx<int, AreaInfoRecInfo>? GetRegionConfigDic() =>
        CityStyleTable<AreaInfoRecSerializer>()?.GetDic(CityType);

    public InnerCityBuildFuncInfo? GetBuildFuncInfo(int mFuncID) =>
        Table<InnerCityBuildFuncSerializer>()?.GetFuncInfo(mFuncID);

    public EffectInfo? GetEffectInfo(int EffectID) => Table<EffectSerializer>()?.GetEffectInfo(EffectID);

    /// <summary>Returns the table row of the army that guards a region, or null.</summary>
    public AreaUnlockArmyInfo? GetArmyInfo(int ArmyID) => Table<AreaUnlockArmySerializer>()?.GetArmyInfo(ArmyID);

    /// <summary>Returns the ways to speed up the work on a building, or null.</summary>
    /// <param name="type"><see cref="BuildSpeedUpInfo.Silver"/> or <see cref="BuildSpeedUpInfo.Card"/>.</param>
    public DictionaryEx<int, BuildSpeedUpInfo>? GetBuildSpeedUpDic(int type) =>
        Table<BuildSpeedUpSerializer>()?.GetDic(type);

    public BuildDetailTileInfo? GetBuildDetailTileInfo(int BuildType) =>
        Table<BuildDetailTileSerializer>() is { } table
            ? table.GetBuildDetailTileInfo(BuildType)
                ?? table.GetBuildDetailTileInfo(BuildingKinds.InMainCity(BuildType))
            : null;

    /// <summary>
    /// Returns the icon that appears above a building when one of its functions is waiting for the player, or null.
    /// </summary>
    public InnerCityStateDisplayInfo? GetInnerCityStateDisplayInfo(int BuildType, int FuncID) =>
        Table<InnerCityStateDisplaySerializer>()?.GetInnerCityStateDisplayInfo(BuildType, FuncID);

    /// <summary>Returns the icon that appears above a person when they are waiting for the player, or null.</summary>
    public InnerCityStateDisplayInfo? GetInnerCityStateDisplayInfo(int NpcID) =>
        Table<InnerCityStateDisplaySerializer>()?.GetInnerCityStateDisplayInfo(NpcID);

    public npc_army_confInfo? GetNpcArmy(int ArmyID)
    {
        if (API.Serial.GetCombineSerializer<npc_army_confSerializer>(ArmyID) is { } table)
            return table.GetNpcArmy(ArmyID);
        LogHelper.LogWarning("ArmyID", ArmyID);
        return null;
    }

    // ---------- not in use

    public DictionaryEx<int, InnerCityBuildInfo>? GetBaseBuildConfig() =>
        CityStyleTable<InnerCityBuildSerializer>()?.GetDic();

    public BuildSpeedUpInfo? GetBuildSpeedUpInfo(int type, string mConfigID) =>
        Table<BuildSpeedUpSerializer>()?.GetBuildSpeedUpInfo(type, mConfigID);
}
