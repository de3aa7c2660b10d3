namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window in which the player gives a medal to a friend.</summary>
public sealed class GiveCollectionsPanelService : WindowService<GiveCollectionsPanel>
{
    /// <summary>The ID of the medal to give away.</summary>
    public sealed record Arguments(string Medal);

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.UpdateSelUI());
        Follow(RolePropertyManager.MEDALGIFTCOUNT, () => Shown?.UpdateSelUI());
        Listen(API.DataService.Running<FriendsDataService>()?.Changed, () => Shown?.ShowFriends());
    }

    protected override void OnPanel(GiveCollectionsPanel panel) =>
        panel.On<string, string>(GiveCollectionsPanel.Give, static (friend, medal) =>
            API.DataService.Running<PlayerMedalDataService>()?.SendGiveMedal(friend, medal, MedalRules.CopiesPerGift)
        );
}
