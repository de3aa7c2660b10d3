namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base class of the services for both levy windows. It updates the open window when the city or the number of
/// levies changes.
/// </summary>
public abstract class LevyService<TPanel> : WindowService<TPanel>
    where TPanel : LevyPanel, new()
{
    int shownLevies;

    protected override void OnStart(VarStore? varStore)
    {
        shownLevies = NextLevy.RaisedToday;
        Receive<RaisedLevy>(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT, levy =>
            Shown?.PlayEffect(levy.Resource, levy.Amount)
        );
        Follow(RolePropertyManager.ForceCollectCount, OnCount);
        Follow(RolePropertyManager.NextForceCollectTime, () => Shown?.Fresh());
        Listen(EventDefine.OnCityBaseResChange, e =>
        {
            if (MainCityDataService.IsShown(e))
                Shown?.Fresh();
        });
    }

    protected override void OnPanel(TPanel panel) =>
        panel.On<ResType, SceneObject>(LevyPanel.OnCollect, NextLevy.Raise);

    /// <summary>
    /// Tells the player when a levy has succeeded. On a new day the number of levies also changes, but only back to 0.
    /// </summary>
    void OnCount()
    {
        if (NextLevy.RaisedToday > shownLevies)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_resForce_success"));
        shownLevies = NextLevy.RaisedToday;
        Shown?.Fresh();
    }
}
