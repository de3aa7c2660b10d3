namespace Ordovan.GameLogic.Define;

/// <summary>Where assets of each kind lie: folders to which the asset's name is appended, or whole paths.</summary>
public static class ResourceDefine
{
    public static string FilterAsiaPath => "Languages/FilterAsia";
    public static string FilterEuropePath => "Languages/FilterEurope";
    public static string XMLPath => "Config/Xml/";
    public static string XMLEX_Path => "Config/ExtendsXml/";
    public static string BuildPath => "Textures/Build/";
    public static string BuildModelPath => "Prefabs/Build/";
    public static string UIPath => "Prefabs/UI/UIPanel/";
    public static string TalentTreePath => "Prefabs/UI/TalentTree/";
    public static string HeroSkillIcon => "Textures/HeroSkillIcon/";
    public static string HeroPhotoPath => "Textures/Card/";
    public static string Hero2048PhotoPath => "Textures/2048/";
    public static string ItemIcon => "Textures/Item/";
    public static string BuffIcon => "Textures/Buff/";
    public static string SoldierModel => "Prefabs/Map/Soldier/";
    public static string FlagModel => "Prefabs/Map/Flag/";
    public static string ArmyModel => "Prefabs/Map/Army/";
    public static string SceneNpcModel => "Prefabs/Npc/";
    public static string EffectsUIPath => "Prefabs/Effects/UI/";
    public static string EffectSkillPathNew => "Prefabs/Effects/Battle/";
    public static string EffectsSkillPath => "Prefabs/Effects/Skill/";
    public static string BattleTexture => "Textures/Battle/";
    public static string Sound_Path => "Sounds/";
    public static string FightNavMesh => "Battle/NavMesh/";
    public static string FightConfigPath => "Battle/Config/";
    public static string FightGuidePath => "Battle/Guide/";
    public static string FightBackgroundPath => "Prefabs/Battle/Background/";
    public static string WorldResNPCPath => "Textures/WorldResNpc/";
    public static string FormationPath => "Textures/Formation/";
    public static string MAPFRAGMENTRES => "Textures/Map/WorldMap/MapFragments/world_map_";
    public static string FIGHT_GAMEOVER_WIN_ANIMATION => "Movies/GameOver_Win";
    public static string FIGHT_GAMEOVER_LOSS_ANIMATION => "Movies/GameOver_Loss";
    public static string FIGHT_GAMEOVER_DRAW_ANIMATION => "Movies/GameOver_Draw";
    public static string FIGHT_GAMESTART_ANIMATION => "Movies/GameStart";
    public static string UI_ATLAS_PATH => "Prefabs/UI/UIAtlas/";
    public static string PropItemPath => "Prefabs/UI/UIPanel/PropItem";
    public static string TalentIconItemPath => "Prefabs/UI/UIPanel/TalentIconItem";
    public static string HeroItemPath => "Prefabs/UI/HeroItem/";
    public static string SoldierTexturePath => "Textures/Soldier/";
    public static string HeroTalentTreeIconPath => "Textures/Item/";
    public static string HeroTalentTreeTypeIconPath => "Textures/TalentTreeIcon/";
    public static string CreateRoleVideoPrefabPath => "VideoMovie/CreateRoleVideoButton";
    public static string CreateRoleVideoPath => "VideoMovie/movie";
    public static string CreateRoleTexturePath => "Textures/CreatRoleMap/";
    public static string Map_LineAtlas_Path => "Prefabs/Map/UIAtlas/";
    public static string BackgroundPath => "Textures/Background/";
    public static string WorldMap_Effect_Path => "Prefabs/Effects/Map/";
    public static string CDialoguePanel_Model_Path => "Textures/Background/";
    public static string DialoguePanel_TPModel_Path => "Textures/Heros_TP/";
    public static string DialoguePanel_Model_Path => "Textures/Guide/";
    public static string Lock_Effect_Path => "Prefabs/Effects/UI/UI_xingxing_0827";
    public static string ReLoad_Map_Effect_Path => "Textures/Map/Effect/";
    public static string AlliancePosition => "Textures/AllianceOffice/";
    public static string Serializer_Path => "Serializer/";
    public static string Config_Path => "Config/";
    public static string WorldMap_StateTexture => "Textures/Map/StateInfoTexture/";
    public static string WorldMap_Material => "Textures/Map/Material/";
    public static string AREAFRAGINDEX => "Textures/Map/AreaMapIndexs4444/AreaIndexMap";
    public static string AREAFRAGSIDEINDEX => "Textures/Map/AreaMapSideIndexs4444/AreaIndexMapSide";
    public static string AREABIGFRAGINDEX => "Textures/Map/ProvinceIndexs4444/AreaIndexMap";
    public static string AREA_BIG_SIDE_FRAGINDEX => "Textures/Map/ProvinceIndexs4444/AreaIndexMap";
    public static string RelationSerializerPath => "Config/Xml/Relation";
    public static string ChinaActivityTexPath => "Textures/RawImage/";
    public static string AllianceCityPath => "Textures/AllianceCity/";
    public static string AllianceBuildPath => "Textures/AllianceBuild/";
    public static string TexturesPaths => "Textures/Paths/";
    public static string GeneralPicPathMid => "Textures/CardMid/";
    public static string BuildHeadItem_Path => "Prefabs/UI/BuildHead/BuildHeadItem";
    public static string CharacterItem_Path => "Prefabs/UI/BuildHead/CharacterTempItem";
    public static string ResourceResearchPath => "Textures/ResourceResearch/";
    public static string RuinsBattlePath => "Textures/RuinsBattle/";
    public static string MoneyIconPath => "Textures/MoneyIcon/";

    // Entries that lead into the folder of the client's language, as it was when the table was last built.
    public static string UIStringPath { get; private set; } = "";
    public static string LanguagePath { get; private set; } = "";
    public static string BattleFlagEffectsPath { get; private set; } = "";
    public static string FONT_ATLAS_PATH { get; private set; } = "";
    public static string TextBattleResult { get; private set; } = "";
    public static string LanguageTexPath { get; private set; } = "";

    /// <summary>Runs at each start, after the language is known.</summary>
    public static void InitAllPath()
    {
        var folder = "Languages/" + Language.LanguageVersion;
        UIStringPath = folder + "/Language/UiString";
        LanguagePath = folder + "/Language/";
        BattleFlagEffectsPath = folder + "/Prefab/BattleFlag/";
        FONT_ATLAS_PATH = folder + "/Font/";
        TextBattleResult = folder + "/Textures/BattleResult/";
        LanguageTexPath = folder + "/Textures/LanguageTex/";
    }
}
