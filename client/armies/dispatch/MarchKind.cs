using static Common.MarchType;

namespace Ordovan.GameLogic.UI;

/// <summary>The text keys, the buttons and the sound that the windows use for one kind of march.</summary>
public sealed record MarchKind(string Title)
{
    /// <summary>The buttons that the player can send the army with: as it is, refilled, or both.</summary>
    public enum MarchButtons
    {
        /// <summary>The army can only march as it is.</summary>
        March,

        /// <summary>The player chooses whether the army is refilled first.</summary>
        MarchOrRefill,

        /// <summary>The army can only march after it has been refilled.</summary>
        Refill,
    }

    /// <summary>The text key of a hint, for example about the duration.</summary>
    public string Tip { get; init; } = "";

    /// <summary>
    /// The text key of the explanation what the march is for, see <see cref="MarchPlan.Explanation"/>.
    /// </summary>
    public string Warn { get; init; } = "";

    /// <summary>The text key for the button that sends the army as it is.</summary>
    public string March { get; init; } = "UIChooseArmy6"; // "March"

    /// <summary>The text key for the button that refills the army first.</summary>
    public string Refill { get; init; } = "UIMarch_Refill";

    public MarchButtons Buttons { get; init; } = MarchButtons.March;

    /// <summary>The sound that is played when the army sets out.</summary>
    public string Sound { get; init; } = "ButtonClick";

    const string FightTip = "UI_ChooseArmyTip";
    const string MarchSound = "UI_Procession";
    const string DefendSound = "UI_Garrison";
    const string TransportSound = "UI_Transfer";

    // "Choose an army."
    static readonly MarchKind defaultKind = new("MainPanel_MarchStateFight") { Tip = "UIChooseArmy23" };

    static readonly Dictionary<MarchType, MarchKind> kindsByPurpose = new()
    {
        [PURPOSE_TYPE_FIGHT] = new("MainPanel_MarchStateFight")
        {
            Tip = FightTip,
            Buttons = MarchButtons.MarchOrRefill,
            Sound = MarchSound,
        },
        [PURPOSE_TYPE_STORM] = new("RedeployButton37") // "Storm"
        {
            Tip = FightTip,
            Warn = "UI_ForceAttackDesc",
            Buttons = MarchButtons.MarchOrRefill,
            Sound = MarchSound,
        },
        [PURPOSE_TYPE_SWEEP] = new("UIRedeploy31") // "Sweep"
        {
            Tip = FightTip,
            March = "UIRedeploy31", // "Sweep"
            Refill = "Redeploy_SuppleSweep",
            Buttons = MarchButtons.MarchOrRefill,
            Sound = MarchSound,
        },
        [PURPOSE_TYPE_PVP] = new("UI_PVP")
        {
            Tip = FightTip,
            Warn = "UI_PVPDesc",
            March = "UI_PVP",
            Buttons = MarchButtons.MarchOrRefill,
        },
        [PURPOSE_TYPE_Defend] = new("Redeploy_ZhuJun")
        {
            Tip = "UIChooseArmy25", // "The army stays until you call it back."
            Warn = "UI_DefendDesc",
            March = "Redeploy_ZhuJun",
            Refill = "Redeploy_SuppleFarm",
            Buttons = MarchButtons.MarchOrRefill,
            Sound = DefendSound,
        },
        [PURPOSE_TYPE_SEA_DEFEND] = new("UI_SeaDefend")
        {
            Tip = "UI_SeaDefendTip",
            March = "Redeploy_ZhuJun",
            Refill = "Redeploy_SuppleFarm",
            Buttons = MarchButtons.MarchOrRefill,
        },
        [PURPOSE_TYPE_TRANSFER] = new("RedeployButton2") // "Move in"
        {
            Tip = "UIChooseArmy26", // "The army will be based there from now on."
            Warn = "UI_TransferDesc",
            March = "RedeployButton2", // "Move in"
            Sound = TransportSound,
        },
        [PURPOSE_TYPE_ALLIANCETRANSPORT] = new("Redeploy_YunLiang")
        {
            March = "Redeploy_YunLiang",
            Sound = TransportSound,
        },
        [PURPOSE_TYPE_BUILD_FORT] = new("Redeploy_JianShe") { March = "Redeploy_JianShe", Sound = "UI_Construction" },
        [PURPOSE_TYPE_AUTO_DEFEND] = new("UIRedeploy59") // "On watch"
        {
            Tip = "UI_AutoDefendHome",
            Warn = "UI_AutoDefendDesc",
            Refill = "UIRedeploy59", // "On watch"
            Buttons = MarchButtons.Refill,
            Sound = DefendSound,
        },
        [PURPOSE_TYPE_AUTO_SAODANG] = new("UI_AutoSaoDang")
        {
            Tip = FightTip,
            Warn = "UI_AutoSweeDesc",
            Refill = "UI_AutoSaoDang",
            Buttons = MarchButtons.Refill,
            Sound = MarchSound,
        },
        [PURPOSE_TYPE_AUTO_EXPEDITION] = new("UI_AutoExpedition")
        {
            Tip = FightTip,
            Warn = "UI_AutoExpeditionDesc",
            Refill = "UI_AutoExpedition",
            Buttons = MarchButtons.Refill,
            Sound = MarchSound,
        },
        [PURPOSE_TYPE_COLLECT] = new("UI_Collect")
        {
            Tip = "UI_CollectCount",
            Warn = "UI_CollectDesc",
            March = "UI_Collect",
        },
        [PURPOSE_TYPE_SEARCH] = new("UI_Search")
        {
            Tip = "UI_SearchCount",
            Warn = "UI_SearchDesc",
            March = "UI_Search",
        },
        [PURPOSE_TYPE_SALVAGE] = new("UI_Salvage")
        {
            Tip = "UI_SalvageCount",
            Warn = "UI_SalvageDesc",
            March = "UI_Salvage",
        },
        [PURPOSE_TYPE_TRAIN] = new("UI_Train")
        {
            Tip = "UI_TrainTime",
            Warn = "UI_TrainDesc",
            March = "UI_Train",
        },
        [PURPOSE_TYPE_TRADE_HOME_TO_SRC] = new("UI_Trade20") // "Trading voyage"
        {
            Tip = "Redeploy_HomeToSrc",
            Refill = "Trade_SetSail",
            Buttons = MarchButtons.Refill,
        },
        // "Trading voyage"
        [PURPOSE_TYPE_TRADE_SRC_TO_DST] = new("UI_Trade20") { Refill = "Trade_SetSail", Buttons = MarchButtons.Refill },
        [PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE] = new("UI_GrowthReward_04") // "Errand"
        {
            Tip = "Redeploy_HomeToSrc",
            Buttons = MarchButtons.Refill,
        },
        [PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE] = new("UI_GrowthReward_04") // "Errand"
        {
            Tip = "Redeploy_HomeToSrc",
            Buttons = MarchButtons.Refill,
        },
        // "Choose an army."
        [PURPOSE_TYPE_STUDY_SINGULARTIY] = new("UI_SingularityStudy") { Tip = "UIChooseArmy23" },
        [PURPOSE_TYPE_SINGULARITY_HUNT] = new("UI_SearchTreasure")
        {
            Tip = "UI_SearchTreasureTip",
            March = "UI_SearchTreasure",
        },
        [PURPOSE_TYPE_SINGULARITY_SECRETS] = new("UI_SearchSecret")
        {
            Tip = "UI_SearchSecretTip",
            March = "UI_SearchSecret",
        },
        [PURPOSE_TYPE_SINGULARITY_ADDRESSING] = new("UI_SearchAddress")
        {
            Tip = "UI_SearchAddressTip",
            March = "UI_SearchAddress",
        },
        [PURPOSE_TYPE_SINGULARITY_PROBE] = new("UI_SearchInFog")
        {
            Tip = "UI_SearchInFogTip",
            March = "UI_SearchInFog",
        },
    };

    /// <summary>Returns the stamina that the march costs each hero.</summary>
    public static int GetStaminaCost(MarchType purpose, int rounds = 1, bool isOpponentCity = false) =>
        MarchPrice.Of(purpose, static key => API.Text.GetGameConfigInt(key), rounds, isOpponentCity);

    public static int GetStaminaCost(ArmyItem row, int rounds = 1) =>
        GetStaminaCost(row.MarchT, rounds, Away.HasOpponentCity(row.TargetPos));

    /// <summary>
    /// Returns a text that compares the cost of a march, for example its stamina, with what is available.
    /// </summary>
    public static string FormatCost(int cost, float stamina) => Wording.Cost((long)stamina, cost);

    public static MarchKind Of(MarchType purpose) => kindsByPurpose.GetValueOrDefault(purpose, defaultKind);
}
