namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's medals.</summary>
public sealed class CollectionsPanelService : WindowService<CollectionsPanel>
{
    /// <summary>The ID of the medal to show first.</summary>
    public sealed record Arguments(string Medal);

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.Refresh());
        FollowAll(() => Shown?.Refresh(), RolePropertyManager.MEDALCUR, RolePropertyManager.MEDALMAX);
        Keep(new PlayerMedalRecord(), () => Shown?.Refresh());
    }

    protected override void OnPanel(CollectionsPanel panel) =>
        panel.On<string>(CollectionsPanel.ToggleDisplay, static id =>
        {
            var medals = API.DataService.Running<PlayerMedalDataService>();
            if (medals?.GetMedalDataByConfigID(id) is not { } medal)
                return;
            if (medal.IsDisplayed)
                medals.SendDisshowMedal(id);
            else
                medals.SendShowMedal(id);
        });

    protected override void OnStop()
    {
        // Displayed medals give buffs, so reload the buffs in the profile.
        API.DataService.Running<LordDataService>()?.RequeryRoleBuff();
    }
}
