namespace Ordovan.GameLogic.Tools;

// The dialogues at buildings, and the rewards for new levels, which some of these dialogues announce.
public sealed partial class UIUtilTools
{
    const string RewardTimer = "DelayAskInnerBuildUpdateReward";
    const float RewardDelay = 0.3f;

    /// <summary>The player, the building type and the level whose reward dialogue was shown last.</summary>
    (string Player, int BuildType, int Level) lastRewardDialogue;

    /// <summary>
    /// Opens the dialogue for a function of a building. If the player can get a reward for the building's level, the
    /// reward is requested too, usually after a dialogue of its own. Returns false if no dialogue was opened.
    /// </summary>
    /// <param name="arguments">The arguments for the window that the dialogue opens, if it opens one.</param>
    /// <param name="then">Called after the reward's dialogue if the function has no dialogue of its own. If this method
    /// returns false, it isn't called.</param>
    public bool OnShowDialogue(
        VarStore? arguments,
        int innerBuildType,
        int buildLevel,
        int buildId,
        DCDialogInnerBuildKVInfo.EnumFunType function,
        Action? then = null
    )
    {
        API.Sound.PlayUIAudio(
            function == DCDialogInnerBuildKVInfo.EnumFunType.Construct ? "Inner_Build_Common" : "ButtonClick"
        );
        var row = Tables.Get<DCDialogInnerBuildKVSer>()?.GetByInnerBuildType(innerBuildType, (int)function);
        var dialogue = row is null
            ? null
            : new CDialogDataFromOuter(row.DialogID, row.Title, arguments?.Clone() ?? VarStore.CreateVarStore());
        if (HasPendingReward(innerBuildType, buildLevel))
        {
            if (FindRewardDialogue(innerBuildType, buildLevel, (int)function) is { } reward)
            {
                // Show the reward's dialogue first, and then the one for the function that the player has clicked.
                ShowDialogue(new(reward.ID, reward.Title, onJudgeFinishDialogCallback: OnRewardAnnounced));
                if (dialogue is not null)
                    API.UIService.Running<CDialogPanelService>()?.InsertDialog(VarStores.Of(dialogue));
                return true;
            }
            AskForReward(innerBuildType, buildId);
        }
        if (dialogue is null)
            return false;
        ShowDialogue(dialogue);
        return true;

        void OnRewardAnnounced()
        {
            Helper.Timer.CreateNormalTimer(RewardTimer, RewardDelay, _ => AskForReward(innerBuildType, buildId));
            if (dialogue is null)
                then?.Invoke();
        }
    }

    static bool HasPendingReward(int buildType, int level) =>
        API.DataService.Running<InnerBuildUpgradeRewardDataSvr>() is { } rewards
        && rewards.GetObtainedLv(buildType) < level
        && Tables.Get<DBuildLevelRewardSer>()?.HasReward(buildType, level) == true;

    /// <summary>
    /// Returns the dialogue that announces a reward, or null if there is none or it was the last one shown.
    /// </summary>
    DCDialogInnerBuildLvUpRewardKVInfo? FindRewardDialogue(int buildType, int level, int function)
    {
        // Don't show the same dialogue again. Otherwise players who close it early could never open the function that
        // they have clicked.
        var dialogue = (API.Role.UniqueId, buildType, level);
        if (lastRewardDialogue == dialogue)
            return null;
        var row = Tables.Get<DCDialogInnerBuildLvUpRewardKVSer>()?.GetByInnerBuildType(buildType, function, level);
        if (row is not null)
            lastRewardDialogue = dialogue;
        return row;
    }

    /// <summary>
    /// Requests a reward when the player has closed the panels, because its animation must not cover a panel that they
    /// open here.
    /// </summary>
    static void AskForReward(int buildType, int buildId)
    {
        var city = BuildingWindows.CityUID;
        CelebrationService.Show(() =>
            BuildingWindows.Send(BuildOperteType.CS_BUILD_UPDATE_REWARD, buildType, buildId, city)
        );
    }

    static void ShowDialogue(CDialogDataFromOuter dialogue)
    {
        if (API.UIService.Running<CDialogPanelService>() is { } open)
            open.UpdateUI(VarStores.Of(dialogue));
        else
            API.UIService.Open<CDialogPanelService>(dialogue);
    }
}
