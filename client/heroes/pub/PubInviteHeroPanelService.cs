namespace Ordovan.GameLogic.Service;

/// <summary>The service for inviting a great hero that the player has met in the pub.</summary>
public sealed class PubInviteHeroPanelService : WindowService<PubInviteHeroPanel>
{
    readonly PubFavorRecord trust = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(trust, () => Shown?.Refresh());
        Follow(RolePropertyManager.LASTSPECIALRECRUITTIME, () => Shown?.Refresh());
    }

    protected override void OnShown(PubInviteHeroPanel panel) => panel.Fill(trust);

    protected override void OnPanel(PubInviteHeroPanel panel) => panel.On<General>(PubInviteHeroPanel.Invite, hero =>
        {
            Helper.Net.Send(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, hero.strID);
            API.UIService.Close(this);
        });

    /// <summary>
    /// Returns the great heroes who already trust the player a little, and who can still join or get a star. The best
    /// come first, then those who trust the player most.
    /// </summary>
    public static List<OldFriend> FindFriends(PubFavorRecord trust)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return [];
        List<OldFriend> friends = [];
        foreach (var favor in trust.Data)
        {
            var id = favor.strConfig;
            if (
                !PubRules.IsFriend(favor.nFavor)
                || heroes.GetCard(id) is not { } hero
                || !PubRules.CanBeInvited(hero.nCardType, hero.nColor, heroes.FindEvolved(id) is not null)
                || !HeroManager.Instance.CanObtainCard(id)
            )
                continue;
            var maxFavor = Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id)?.MaxFavor ?? 0;
            friends.Add(new(hero, favor.nFavor, maxFavor, heroes.IsGeneralGainedByID(id)));
        }
        return
        [
            .. friends
                .OrderByDescending(static friend => friend.Hero.nColor)
                .ThenByDescending(static friend => friend.Favor),
        ];
    }
}
