namespace Ordovan.GameLogic.UI;

/// <summary>
/// The editor for armies that live in a fort or barracks of the alliance. Heroes can leave them there, but not
/// join.
/// </summary>
[Layout("FormationPanel")]
public sealed class FortFormationPanel : FormationEditorPanel
{
    [Child("UI/CreatPanel/CityDropdown")]
    SceneObject mCities = null!;

    [Child("UI/CreatPanel/btnReadFormation")]
    SceneObject mRead = null!;

    protected override bool CanAdd => false;

    public override void OnStart()
    {
        base.OnStart();
        mCities.SetActive(false);
        mRead.SetActive(false);
    }

    protected override void OnEmptyPlace() => API.CommonUI.ShowSystemText(API.Text.GetSysString(ArmyRules.LivesInFort));

    /// <summary>Shows the next army of the same place, or the last one. Closes the window when there is none.</summary>
    protected override void OnDisbanded()
    {
        var others = mArmyList.FindAll(army => army.strUID != mStrArmyID);
        if ((others.ElementAtOrDefault(ArmyIndex) ?? others.LastOrDefault()) is { } nextArmy)
            ShowArmy(nextArmy.strUID);
        else
            Close();
    }
}
