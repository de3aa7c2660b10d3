namespace Ordovan.GameLogic.Define;

/// <summary>
/// Asset paths below the resource root. Paths that end in "/" are folders, to which the caller adds the asset's name.
/// </summary>
public static class ResourceDefine
{
    // ---------- texts and tables

    /// <summary>The words that players must not write, for editions in the home market.</summary>
    public static string FilterAsiaPath { get; } = "Languages/FilterAsia";

    /// <summary>The words that players must not write, for editions abroad.</summary>
    public static string FilterEuropePath { get; } = "Languages/FilterEurope";

    /// <summary>Tables in the binary format of <see cref="TableFile"/>.</summary>
    public static string XMLPath { get; } = "Config/Xml/";

    /// <summary>Tables that are XML files, see <see cref="SerializerExtendsHelper"/>.</summary>
    public static string XMLEX_Path { get; } = "Config/ExtendsXml/";
    public static string RelationSerializerPath { get; } = "Config/Xml/Relation";

    // ---------- layouts

    public static string UIPath { get; } = "Prefabs/UI/UIPanel/";
    public static string UI_ATLAS_PATH { get; } = "Prefabs/UI/UIAtlas/";
    public static string PropItemPath { get; } = "Prefabs/UI/UIPanel/PropItem";
    public static string TalentIconItemPath { get; } = "Prefabs/UI/UIPanel/TalentIconItem";
    public static string HeroItemPath { get; } = "Prefabs/UI/HeroItem/";
    public static string BuildHeadItem_Path { get; } = "Prefabs/UI/BuildHead/BuildHeadItem";
    public static string CharacterItem_Path { get; } = "Prefabs/UI/BuildHead/CharacterTempItem";

    // ---------- pictures

    public static string ItemIcon { get; } = "Textures/Item/";
    public static string HeroTalentTreeIconPath => ItemIcon;
    public static string BuffIcon { get; } = "Textures/Buff/";
    public static string HeroSkillIcon { get; } = "Textures/HeroSkillIcon/";

    /// <summary>Portraits of heroes, and other pictures.</summary>
    public static string HeroPhotoPath { get; } = "Textures/Card/";

    /// <summary>Large portraits of heroes.</summary>
    public static string Hero2048PhotoPath { get; } = "Textures/2048/";
    public static string SoldierTexturePath { get; } = "Textures/Soldier/";
    public static string FormationPath { get; } = "Textures/Formation/";
    public static string BuildPath { get; } = "Textures/Build/";
    public static string AllianceBuildPath { get; } = "Textures/AllianceBuild/";
    public static string EstatesPath { get; } = "Textures/Estates/";

    /// <summary>Pictures of treasures and other things on the map.</summary>
    public static string WorldResNPCPath { get; } = "Textures/WorldResNpc/";
    public static string ResourceResearchPath { get; } = "Textures/ResourceResearch/";
    public static string RuinsBattlePath { get; } = "Textures/RuinsBattle/";

    /// <summary>Various pictures, such as those of looks and of the old nations.</summary>
    public static string ChinaActivityTexPath { get; } = "Textures/RawImage/";
    public static string BackgroundPath { get; } = "Textures/Background/";
    public static string CDialoguePanel_Model_Path => BackgroundPath;
    public static string DialoguePanel_TPModel_Path { get; } = "Textures/Heros_TP/";

    // ---------- figures and buildings

    public static string BuildModelPath { get; } = "Prefabs/Build/";

    /// <summary>The soldiers of battles and panels.</summary>
    public static string SoldierModel { get; } = "Prefabs/Map/Soldier/";

    /// <summary>The smaller soldiers on the map and in the city, and the ships.</summary>
    public static string ArmyModel { get; } = "Prefabs/Map/Army/";
    public static string SceneNpcModel { get; } = "Prefabs/Npc/";
    public static string FlagModel { get; } = "Prefabs/Map/Flag/";

    // ---------- effects, sounds and films

    public static string EffectsUIPath { get; } = "Prefabs/Effects/UI/";
    public static string EffectSkillPathNew { get; } = "Prefabs/Effects/Battle/";
    public static string WorldMap_Effect_Path { get; } = "Prefabs/Effects/Map/";
    public static string Sound_Path { get; } = "Sounds/";
    public static string CreateRoleVideoPath { get; } = "VideoMovie/movie";

    // ---------- battles

    public static string BattleTexture { get; } = "Textures/Battle/";
    public static string FightBackgroundPath => BattleTexture;
    public static string FightNavMesh { get; } = "Battle/NavMesh/";
    public static string FightConfigPath { get; } = "Battle/Config/";
    public static string FightGuidePath { get; } = "Battle/Guide/";

    // ---------- world map

    public static string Map_LineAtlas_Path { get; } = "Prefabs/Map/UIAtlas/";

    /// <summary>The materials of lines, such as those of marches.</summary>
    public static string TexturesPaths { get; } = "Textures/Paths/";
    public static string WorldMap_StateTexture { get; } = "Textures/Map/StateInfoTexture/";
    public static string WorldMap_Material { get; } = "Textures/Map/Material/";

    /// <summary>The textures from <see cref="AreaPiece"/>. Callers add their column and row.</summary>
    public static string AREAFRAGINDEX { get; } = "Textures/Map/AreaMapIndexs4444/AreaIndexMap";

    /// <summary>The textures from <see cref="ProvincePiece"/>. Callers add their column and row.</summary>
    public static string AREA_BIG_SIDE_FRAGINDEX { get; } = "Textures/Map/ProvinceIndexs4444/AreaIndexMap";

    // ---------- paths that depend on the language

    public static string LanguagePath { get; private set; } = "";
    public static string BattleFlagEffectsPath { get; private set; } = "";
    public static string FONT_ATLAS_PATH { get; private set; } = "";
    public static string LanguageTexPath { get; private set; } = "";

    /// <summary>
    /// Sets the paths that depend on the language. Called once at each start, when the language is known.
    /// </summary>
    public static void InitAllPath()
    {
        var language = "Languages/" + Language.LanguageVersion;
        LanguagePath = language + "/Language/";
        BattleFlagEffectsPath = language + "/Prefab/BattleFlag/";
        FONT_ATLAS_PATH = language + "/Font/";
        LanguageTexPath = language + "/Textures/LanguageTex/";
    }

    // ---------- not in use

    public static string UIStringPath => LanguagePath + "UiString";
    public static string TextBattleResult => $"Languages/{Language.LanguageVersion}/Textures/BattleResult/";
    public static string TalentTreePath { get; } = "Prefabs/UI/TalentTree/";
    public static string EffectsSkillPath { get; } = "Prefabs/Effects/Skill/";
    public static string MAPFRAGMENTRES { get; } = "Textures/Map/WorldMap/MapFragments/world_map_";
    public static string FIGHT_GAMEOVER_WIN_ANIMATION { get; } = "Movies/GameOver_Win";
    public static string FIGHT_GAMEOVER_LOSS_ANIMATION { get; } = "Movies/GameOver_Loss";
    public static string FIGHT_GAMEOVER_DRAW_ANIMATION { get; } = "Movies/GameOver_Draw";
    public static string FIGHT_GAMESTART_ANIMATION { get; } = "Movies/GameStart";
    public static string HeroTalentTreeTypeIconPath { get; } = "Textures/TalentTreeIcon/";
    public static string CreateRoleVideoPrefabPath { get; } = "VideoMovie/CreateRoleVideoButton";
    public static string CreateRoleTexturePath { get; } = "Textures/CreatRoleMap/";
    public static string DialoguePanel_Model_Path { get; } = "Textures/Guide/";
    public static string Lock_Effect_Path { get; } = "Prefabs/Effects/UI/UI_xingxing_0827";
    public static string ReLoad_Map_Effect_Path { get; } = "Textures/Map/Effect/";
    public static string AlliancePosition { get; } = "Textures/AllianceOffice/";
    public static string Serializer_Path { get; } = "Serializer/";
    public static string Config_Path { get; } = "Config/";
    public static string AREAFRAGSIDEINDEX { get; } = "Textures/Map/AreaMapSideIndexs4444/AreaIndexMapSide";
    public static string AREABIGFRAGINDEX { get; } = "Textures/Map/ProvinceIndexs4444/AreaIndexMap";
    public static string AllianceCityPath { get; } = "Textures/AllianceCity/";
    public static string GeneralPicPathMid { get; } = "Textures/CardMid/";
    public static string MoneyIconPath { get; } = "Textures/MoneyIcon/";
}
