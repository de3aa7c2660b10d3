namespace Ordovan.GameLogic.Tools;

// The dialogues at buildings, and the rewards for new levels, which some of these dialogues announce.
public sealed partial class UIUtilTools
{
    const string RewardTimer = "DelayAskInnerBuildUpdateReward";
    const float RewardDelay = 0.3f;

    /// <summary>The building type and the level whose reward dialogue was shown last.</summary>
    (int BuildType, int Level) lastRewardDialogue;

    /// <summary>
    /// Opens the dialogue for a function of a building. If the player can get a reward for the building's level, the
    /// reward is requested too, usually after a dialogue of its own. Returns false if no dialogue was opened.
    /// </summary>
    /// <param name="then">What the caller does if no dialogue was opened. If there is only the one for the reward, it
    /// runs after that.</param>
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
        var afterReward = row is null ? then : null;
        var rewardDialogue = FindRewardDialogue(innerBuildType, buildLevel, buildId, (int)function, afterReward);
        // Request the reward right away if it has no dialogue, or if the player has already seen that.
        if (rewardDialogue is null && HasPendingReward(innerBuildType, buildLevel))
            AskForReward(innerBuildType, buildId);
        var functionDialogue = row is null
            ? null
            : new CDialogDataFromOuter(row.DialogID, row.Title, arguments?.Clone() ?? VarStore.CreateVarStore(), null);
        if ((rewardDialogue ?? functionDialogue) is not { } firstDialogue)
            return false;
        ShowDialogue(firstDialogue);
        if (rewardDialogue is not null && functionDialogue is not null)
            API.UIService.Running<CDialogPanelService>()?.InsertDialog(VarStores.Of(functionDialogue));
        return true;
    }

    static bool HasPendingReward(int buildType, int level) =>
        API.DataService.Running<InnerBuildUpgradeRewardDataSvr>() is { } rewards
        && rewards.GetObtainedLv(buildType) < level
        && Tables.Get<DBuildLevelRewardSer>()?.HasReward(buildType, level) == true;

    /// <summary>
    /// Returns the dialogue of a reward that the player can get, or null if there is none or it was the last one shown.
    /// </summary>
    CDialogDataFromOuter? FindRewardDialogue(int buildType, int level, int buildId, int function, Action? then)
    {
        // Don't show the same dialogue again. Otherwise players who close it early could never open the function that
        // they have clicked.
        if (!HasPendingReward(buildType, level) || lastRewardDialogue == (buildType, level))
            return null;
        var row = Tables.Get<DCDialogInnerBuildLvUpRewardKVSer>()?.GetByInnerBuildType(buildType, function, level);
        if (row is null)
            return null;
        lastRewardDialogue = (buildType, level);
        return new(row.ID, row.Title, null, () =>
        {
            Helper.Timer.CreateNormalTimer(RewardTimer, RewardDelay, _ => AskForReward(buildType, buildId));
            then?.Invoke();
        });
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
