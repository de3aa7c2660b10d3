using Common;
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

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
    /// come first, then those who trust the player most. Heroes that have evolved are left out, because their old form
    /// can't be invited any more.
    /// </summary>
    public static List<OldFriend> FindFriends(PubFavorRecord trust)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes)
            return [];
        return
        [
            .. trust
                .Data.Where(favor =>
                    favor.nFavor > 0
                    && HeroManager.Instance.CanObtainCard(favor.strConfig)
                    && !heroes.HasGenOrOrEvoByID(
                        favor.strConfig,
                        out _,
                        bincludeThisHero: false,
                        bincludeEvoHero: true,
                        bincludeUnevoHero: false,
                        bTurnCardTohero: false
                    )
                )
                .Select(favor =>
                    heroes.GetCard(favor.strConfig)
                        is { nCardType: Card_Type.HeroCard, nColor: >= HeroGrades.Great } hero
                        ? new OldFriend(
                            hero,
                            favor.nFavor,
                            Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(favor.strConfig)?.MaxFavor ?? 0,
                            heroes.IsGeneralGainedByID(favor.strConfig)
                        )
                        : null
                )
                .OfType<OldFriend>()
                .OrderByDescending(static friend => friend.Hero.nColor)
                .ThenByDescending(static friend => friend.Favor),
        ];
    }
}
