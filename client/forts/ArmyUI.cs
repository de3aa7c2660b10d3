namespace Ordovan.GameLogic.UI;

/// <summary>The list of armies stationed in a fort. Clicking one of the player's own opens it.</summary>
[Layout("AllianceFortMain", "Army")]
public sealed class ArmyUI(SceneObject root) : ISubUI(root)
{
    [Child("imgTip/txtArmyCount")]
    CText mTextArmyCount = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mRect = null!;

    [Child("None")]
    SceneObject mNone = null!;

    [Child("Guards")]
    CText mGuards = null!;

    public override void OnStart()
    {
        base.OnStart();
        mRect.SetCellClass<AllianceFortArmyLoopScrollItem>();
        mRect.On<RepatriateArmyData>(AllianceFortArmyLoopScrollItem.ChooseArmy, OnSelectedArmy);
    }

    /// <summary>Shows the armies in the fort and their number.</summary>
    /// <param name="maxArmies">How many armies the fort can hold.</param>
    /// <param name="guards">How many armies from elsewhere help to defend the fort.</param>
    public void OnArmyList(List<RepatriateArmyData> members, int maxArmies, int guards)
    {
        mGuards.text = guards > 0 ? API.Text.GetUIString("Fort_Guards", guards) : "";
        // "Armies {0} / {1}"
        mTextArmyCount.text = API.Text.GetUIString("AllianceBuildPanel9", members.Count, maxArmies);
        mNone.SetActive(members.Count == 0);
        mRect.Fill(members);
    }

    void OnSelectedArmy(RepatriateArmyData army)
    {
        if (!army.IsOwn)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("Sys_CantCheckGuildArmyInfo"));
        else if (API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(army.strArmyUID) is { } own)
            ArmyPanelService.Edit(own);
    }
}
