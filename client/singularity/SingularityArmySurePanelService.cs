/*
 * Keeps the confirmation window up to date and sends the army. OnStart stores the chosen army and
 * subscribes to changes of armies, heroes and singularities, which lead to Refresh. Refresh
 * redraws the panel or, once an order was sent and the army is marching, returns to the map. A
 * click sends the army at once, or asks first if the way is long. Without a chosen army, nothing
 * is drawn or sent.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the army that is to march out to study. It sends the army after a confirmation, and is opened with
/// the army's <see cref="ArmyItem"/>.
/// </summary>
public sealed partial class SingularityArmySurePanelService : WindowService<SingularityArmySurePanel>
{
    ArmyItem? chosen;
    /// <summary>
    /// Tells this window's own order from a march that was already under way; IsMarching alone
    /// can't do that.
    /// </summary>
    bool wasOrderSent;

    /// <summary>
    /// Looked up anew at each use, because chosen keeps the army as it was when the window opened.
    /// </summary>
    ArmyInfo? Army => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(chosen?.army.strUID);
    bool IsMarching => Army is { IsAtHome: false };

    protected override void OnStart(VarStore? varStore)
    {
        chosen = varStore?.Get<ArmyItem>();
        wasOrderSent = false;
        if (chosen is { TargetPos: var targetTile })
            FollowRoute(targetTile.x, targetTile.y, Refresh);
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            // Comparing with true sends a missing service to the Refresh branch instead of closing
            // the window.
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, chosen?.army.strUID) == true)
                RequestClose();
            else
                Refresh();
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.Singularity_Received, _ => Refresh());
        // The timer is known by its name, so creating and destroying it must use the same one.
        Helper.Timer.CreateRepeatTimer(nameof(SingularityArmySurePanelService), fDuration: 1, _ => ShowArrival());
        AtEnd(static () => Helper.Timer.DestroyTimer(nameof(SingularityArmySurePanelService)));
        Request(() =>
        {
            if (chosen is { TargetPos: var targetTile })
                SingularityDataService.SendQuerySingularity(targetTile.x, targetTile.y);
        });
    }

    protected override void OnPanel(SingularityArmySurePanel panel) =>
        panel.On(SingularityArmySurePanel.ONSURECHOOSEARMY, OnClickStudyHandler);

    protected override void OnShown(SingularityArmySurePanel panel) => Refresh();

    void Refresh()
    {
        // Checked before the panel, so the window also closes when nothing can be drawn.
        if (wasOrderSent && IsMarching)
            ReturnToMap();
        else if (
            Shown is { } panel
            && chosen is { } armyItem
            && Army is { } army
            && API
                .DataService.Running<SingularityDataService>()
                ?.GetSingularityInfo(armyItem.TargetPos.x, armyItem.TargetPos.y)
                is { } singularity
        )
        {
            // Draws a copy with the current army; chosen itself stays unchanged.
            panel.ShowArmy(armyItem with { army = army }, singularity);
            ShowArrival();
        }
    }

    void ShowArrival()
    {
        if (chosen is { } armyItem)
            Shown?.ShowArrival(armyItem.Way.Seconds);
    }

    void OnClickStudyHandler()
    {
        if (chosen is not { } row)
            return;
        if (!row.Way.IsLong)
            SendArmy();
        else
            SingleRequest.Ask(
                "UIChooseArmy6", // "March"
                API.Text.GetUIString("UIChooseArmy41", Wording.PreciseDuration(row.Way.Seconds)), // "The journey takes…"
                () => IsMarching,
                SendArmy
            );
    }

    void SendArmy()
    {
        if (Shown is not { } panel || chosen is not { } row)
            return;
        // Set before sending, so that a Refresh caused by the departure already finds it true.
        wasOrderSent = true;
        SingleRequest.Send(panel.StudyButton, () => IsMarching, () => row.Plan.Send(new(row, Refill: true)));
    }

    /// <summary>Returns to the map once the army is on its way.</summary>
    void ReturnToMap()
    {
        API.UIService.Close(this);
        // The window for choosing an army may not be open, so it is closed only if it is running.
        if (API.UIService.StateRunning<ChooseArmyPanelService>())
            API.UIService.Close<ChooseArmyPanelService>();
        API.UIService.OpenGround<MainPanelService>();
    }
}
