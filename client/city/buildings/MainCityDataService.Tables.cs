namespace Ordovan.GameLogic.Service;

// Access to the city's tables. Some of them depend on the style of the city. The serializer manager loads them and
// unloads idle ones.
public sealed partial class MainCityDataService
{
    static T? Styled<T>()
        where T : Serializer, ICityStyleFile => API.Serial.GetCityStyleSerializer<T>();

    static T? Table<T>()
        where T : Serializer, ITableFile => Tables.Get<T>();

    public InnerCityBuildInfo? GetBuildInfo(int mBuildType) =>
        Styled<InnerCityBuildSerializer>() is { } kinds
            ? kinds.GetBuildInfo(mBuildType) ?? kinds.GetBuildInfo(BuildingKinds.InMainCity(mBuildType))
            : null;

    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) =>
        Table<InnerCityLevelupSerializer>() is { } levels
            ? levels.GetInnercityLevelupInfo(mType, mlevel)
                ?? levels.GetInnercityLevelupInfo(BuildingKinds.InMainCity(mType), mlevel)
            : null;

    /// <summary>0 while a main city is shown, 1 for a branch city. Each has its own plots and regions.</summary>
    int CityType => mCityObject?.MainCity() == false ? 1 : 0;

    /// <summary>
    /// Returns what a kind of building is for in the city on the screen. A few have another purpose in a branch city.
    /// </summary>
    public string Describe(InnerCityBuildInfo kind) =>
        API.Text.GetUIString(
            ((CityType == 1 ? GetBuildInfo(BuildingKinds.BranchOffset + kind.BuildType) : null) ?? kind).BuildDescribe
        );

    public InnerCityChunkInfo? GetInnerCityChunkInfo(int mChunkID) =>
        Styled<InnerCityChunkSerializer>()?.GetInnerCityChunkInfo(mChunkID, CityType);

    public DictionaryEx<int, InnerCityChunkInfo>? GetCityChunkDic() =>
        Styled<InnerCityChunkSerializer>()?.GetDic(CityType);

    public AreaInfoRecInfo? GetRegionConfigInfo(int RegionID) =>
        Styled<AreaInfoRecSerializer>()?.GetInnercityRegionInfo(RegionID, CityType);

    public DictionaryEx<int, AreaInfoRecInfo>? GetRegionConfigDic() =>
        Styled<AreaInfoRecSerializer>()?.GetDic(CityType);

    public InnerCityBuildFuncInfo? GetBuildFuncInfo(int mFuncID) =>
        Table<InnerCityBuildFuncSerializer>()?.GetFuncInfo(mFuncID);

    public EffectInfo? GetEffectInfo(int EffectID) => Table<EffectSerializer>()?.GetEffectInfo(EffectID);

    public AreaUnlockArmyInfo? GetArmyInfo(int ArmyID) => Table<AreaUnlockArmySerializer>()?.GetArmyInfo(ArmyID);

    public DictionaryEx<int, BuildSpeedUpInfo>? GetBuildSpeedUpDic(int type) =>
        Table<BuildSpeedUpSerializer>()?.GetDic(type);

    public BuildDetailTileInfo? GetBuildDetailTileInfo(int BuildType) =>
        Table<BuildDetailTileSerializer>() is { } heads
            ? heads.GetBuildDetailTileInfo(BuildType)
                ?? heads.GetBuildDetailTileInfo(BuildingKinds.InMainCity(BuildType))
            : null;

    public InnerCityStateDisplayInfo? GetInnerCityStateDisplayInfo(int BuildType, int FuncID) =>
        Table<InnerCityStateDisplaySerializer>()?.GetInnerCityStateDisplayInfo(BuildType, FuncID);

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

    public DictionaryEx<int, InnerCityBuildInfo>? GetBaseBuildConfig() => Styled<InnerCityBuildSerializer>()?.GetDic();

    public BuildSpeedUpInfo? GetBuildSpeedUpInfo(int type, string mConfigID) =>
        Table<BuildSpeedUpSerializer>()?.GetBuildSpeedUpInfo(type, mConfigID);
}
