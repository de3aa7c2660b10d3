namespace Ordovan.GameLogic.UI;

/// <summary>An army that lives in a fort or in barracks of the alliance. Heroes can leave it there, but none can join.</summary>
[Layout("FormationPanel")]
public sealed class FortFormationPanel() : FormationEditorPanel("FormationPanel")
{
    [Child("UI/CreatPanel/CityDropdown")] SceneObject mCities = null!;
    [Child("UI/CreatPanel/btnReadFormation")] SceneObject mRead = null!;

    protected override bool CanAdd => false;

    public override void OnStart()
    {
        base.OnStart();
        foreach (var part in (SceneObject[])[mCities, mRead]) part.SetActive(false);
    }

    protected override void OnEmptyPlace() => API.CommonUI.ShowSystemText(API.Text.GetSysString("army_msg_error_13"));

    /// <summary>The next army of the same home shows, or the one before it; without any there is nothing left to see.</summary>
    protected override void OnDissolved()
    {
        var others = mArmyList.FindAll(army => army.strUID != mStrArmyID);
        if ((others.ElementAtOrDefault(Place) ?? others.LastOrDefault()) is { } next) ShowArmy(next.strUID);
        else Close();
    }
}
