/*
 * Ties each pool name to the asset its copies are made from. CreatePools hands both to Begin,
 * AddEffectPool or AddInnerCityPool, the soldiers by way of the Soldiers list, and later lookups
 * use the name alone. Pool names have to differ, because adding a pool under an existing name
 * replaces its template, while paths may repeat. Several paths end in the name constant itself, so
 * changing such a constant also changes which asset is loaded.
 */
namespace Ordovan.GameLogic.Manager;

// The names of the pools and the paths of their templates.
public sealed partial class GlobalPoolManager
{
    /// <summary>
    /// This constant only names the pool. Its path comes whole from ResourceDefine.PropItemPath, so
    /// a new value here would not load another asset, whereas HeroItemPrefabName is also the end of
    /// its path.
    /// </summary>
    public const string PropItemPrefabName = "PropItem";
    public const string HeroItemPrefabName = "HeroItem";
    public const string Euro_FootMan_Blue_Name = "Euro_FootMan_Blue";
    public const string Euro_Archer_Blue_Name = "Euro_Archer_Blue";
    public const string Euro_Rider_Blue_Name = "Euro_Rider_Blue";
    public const string Asia_FootMan_Blue_Name = "Asia_FootMan_Blue";
    /// <summary>
    /// The value contains "Map", unlike the constant's name. Use the constant, because a name put
    /// together from region, type and colour would miss this pool.
    /// </summary>
    public const string Asia_Archer_Blue_Name = "Asia_Map_Archer_Blue";
    public const string Asia_Rider_Blue_Name = "Asia_Rider_Blue";
    /// <summary>
    /// PopSoldierPool picks the lancer pools for European armies too, since it ignores isEuropean
    /// for this type.
    /// </summary>
    public const string Asia_Lancer_Blue_Name = "Asia_Lancer_Blue";
    public const string Euro_FootMan_Red_Name = "Euro_FootMan_Red";
    public const string Euro_Archer_Red_Name = "Euro_Archer_Red";
    public const string Euro_Rider_Red_Name = "Euro_Rider_Red";
    public const string Asia_FootMan_Red_Name = "Asia_FootMan_Red";
    public const string Asia_Archer_Red_Name = "Asia_Map_Archer_Red";
    public const string Asia_Rider_Red_Name = "Asia_Rider_Red";
    public const string Asia_Lancer_Red_Name = "Asia_Lancer_Red";
    /// <summary>
    /// GetBoatName falls back to this for style 0 or 200 when the style table has no blue pictures
    /// for it. GetBoatPath appends it to ArmyModel, so it names an asset as well.
    /// </summary>
    public const string Boat = "Boat";
    public const string CloudSingle = "CloudSingle";
    public const string CloudMutli = "CloudMutli";
    public const string BlackBird = "BlackBird";
    public const string WhiteBird = "WhiteBird";
    public const string BuildHeadItem = "BuildHeadItem";
    public const string CharacterItem = "CharacterItem";
    public const string ChooseArmySureItem = "ChooseArmySureItem";
    /// <summary>
    /// AddEffectPool creates this pool as an EffectObjectPool and adds no entry to
    /// StaticPoolRelationPathDic, so fetch it with PopEffectPool.
    /// </summary>
    public const string BuildLevelUpEffect = "Effect_UI_BuildUpgrade";
    /// <summary>
    /// This and the next name stand for single objects in API.CityPool, not for pools with copies.
    /// The value also ends the asset path, so its spelling has to match the asset.
    /// </summary>
    public const string TaskFinish_WorldMap = "Effect_UI_TaskFinush_1";
    public const string TaskFinish_MainCity = "Effect_UI_TaskFinush_2";

    /// <summary>
    /// The pools for soldiers, which exist in blue and red. Armies from outside of the player's alliance are red.
    /// </summary>
    static (string Name, string Path)[] Soldiers =>
        [
            (Euro_FootMan_Blue_Name, Euro_FootMan_Blue_Path),
            (Euro_Archer_Blue_Name, Euro_Archer_Blue_Path),
            (Euro_Rider_Blue_Name, Euro_Rider_Blue_Path),
            (Asia_FootMan_Blue_Name, Asia_FootMan_Blue_Path),
            (Asia_Archer_Blue_Name, Asia_Archer_Blue_Path),
            (Asia_Rider_Blue_Name, Asia_Rider_Blue_Path),
            (Asia_Lancer_Blue_Name, Asia_Lancer_Blue_Path),
            (Euro_FootMan_Red_Name, Euro_FootMan_Red_Path),
            (Euro_Archer_Red_Name, Euro_Archer_Red_Path),
            (Euro_Rider_Red_Name, Euro_Rider_Red_Path),
            (Asia_FootMan_Red_Name, Asia_FootMan_Red_Path),
            (Asia_Archer_Red_Name, Asia_Archer_Red_Path),
            (Asia_Rider_Red_Name, Asia_Rider_Red_Path),
            (Asia_Lancer_Red_Name, Asia_Lancer_Red_Path),
        ];

    /// <summary>
    /// CreatBackGoud stores the texture under this full path, so GetBackGroud needs the same
    /// string.
    /// </summary>
    public static string LoginBackground_Path => "Local/Textures/LoginBackground";
    public static string CommonBackground_Path => ResourceDefine.BackgroundPath + "CommonBackground";
    public static string PropItemPrefabName_Path => ResourceDefine.PropItemPath;
    public static string HeroItemPrefabName_Path => ResourceDefine.HeroItemPath + HeroItemPrefabName;
    public static string Euro_FootMan_Blue_Path => ResourceDefine.ArmyModel + "Infantry_Blue";
    public static string Euro_Archer_Blue_Path => ResourceDefine.ArmyModel + "Archer_Blue";
    public static string Euro_Rider_Blue_Path => ResourceDefine.ArmyModel + "Cavalry_Blue";
    /// <summary>
    /// The same asset as Euro_FootMan_Blue_Path. The two pools stay separate because their names
    /// differ, so either can get another model through its path alone.
    /// </summary>
    public static string Asia_FootMan_Blue_Path => ResourceDefine.ArmyModel + "Infantry_Blue";
    public static string Asia_Archer_Blue_Path => ResourceDefine.ArmyModel + "Archer_Blue";
    public static string Asia_Rider_Blue_Path => ResourceDefine.ArmyModel + "Cavalry_Blue";
    public static string Asia_Lancer_Blue_Path => ResourceDefine.ArmyModel + "Infantry_Blue";
    public static string Euro_FootMan_Red_Path => ResourceDefine.ArmyModel + "Infantry_Red";
    public static string Euro_Archer_Red_Path => ResourceDefine.ArmyModel + "Archer_Red";
    public static string Euro_Rider_Red_Path => ResourceDefine.ArmyModel + "Cavalry_Red";
    public static string Asia_FootMan_Red_Path => ResourceDefine.ArmyModel + "Infantry_Red";
    public static string Asia_Archer_Red_Path => ResourceDefine.ArmyModel + "Archer_Red";
    public static string Asia_Rider_Red_Path => ResourceDefine.ArmyModel + "Cavalry_Red";
    public static string Asia_Lancer_Red_Path => ResourceDefine.ArmyModel + "Infantry_Red";
    public static string CloudSinglePath => ResourceDefine.WorldMap_Effect_Path + CloudSingle;
    public static string CloudMutliPath => ResourceDefine.WorldMap_Effect_Path + CloudMutli;
    public static string BlackBirdPath => ResourceDefine.WorldMap_Effect_Path + BlackBird;
    public static string WhiteBirdPath => ResourceDefine.WorldMap_Effect_Path + WhiteBird;
    public static string BuildHeadItem_Path => ResourceDefine.BuildHeadItem_Path;
    public static string CharacterItem_Path => ResourceDefine.CharacterItem_Path;
    public static string ChooseArmySureItem_Path => ResourceDefine.HeroItemPath + ChooseArmySureItem;
    public static string TaskFinish_WorldMap_Path => ResourceDefine.EffectsUIPath + TaskFinish_WorldMap;
    public static string TaskFinish_MainCity_Path => ResourceDefine.EffectsUIPath + TaskFinish_MainCity;
    public static string BuildLevelUpEffect_Path => ResourceDefine.EffectsUIPath + BuildLevelUpEffect;

    // ---------- not in use

    public const string March_A1_01 = "March_A1_01";
    public const string March_A2_01 = "March_A2_01";
    /// <summary>
    /// CreatBackGoud does not load this path, so GetBackGroud finds nothing under it.
    /// </summary>
    public static string LoadingBackground_Path => ResourceDefine.BackgroundPath + "LoadingBackground";
    public static string March_A1_01_Path => ResourceDefine.ArmyModel + March_A1_01;
    public static string March_A2_01_Path => ResourceDefine.ArmyModel + March_A2_01;
}
