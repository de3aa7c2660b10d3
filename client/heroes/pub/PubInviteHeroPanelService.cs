using Common;
using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>Invites a great hero who knows the player from the tavern.</summary>
public sealed class PubInviteHeroPanelService : WindowService<PubInviteHeroPanel>
{
    readonly PubFavorRecord favors = new();

    protected override PubInviteHeroPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanel<PubInviteHeroPanel>(VarStores.Of(favors));

    protected override void OnStart(VarStore? varStore)
    {
        Keep(favors, () => Shown?.Refresh());
        Follow(RolePropertyManager.LASTSPECIALRECRUITTIME, () => Shown?.Refresh());
    }

    protected override void OnPanel(PubInviteHeroPanel panel) => panel.On<General>(PubInviteHeroPanel.Invite, hero =>
    {
        Helper.Net.Send(PubOrders.C2S_SUB_MSG_RECURITE_SP_HERO, hero.strID);
        API.UIService.Close(this);
    });

    /// <summary>
    /// Who has met the player and has room for another star: the best first, and among equals who likes him most. Whoever has become another
    /// in his service is no stranger who could be invited.
    /// </summary>
    public static List<OldFriend> Candidates(PubFavorRecord favors)
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } heroes) return [];
        return [.. favors.Data.Where(favor => favor.nFavor > 0 && HeroManager.Instance.CanObtainCard(favor.strConfig)
                && !heroes.HasGenOrOrEvoByID(favor.strConfig, out _, bincludeThisHero: false, bincludeEvoHero: true, bincludeUnevoHero: false,
                    bTurnCardTohero: false))
            .Select(favor => heroes.GetCard(favor.strConfig) is { nCardType: HeroManager.Card_Type.HeroCard, nColor: >= PubRules.Great } hero
                ? new OldFriend(hero, favor.nFavor, DSerMgr.Ins.HeroSer?.GetHeroInfoByHeroId(favor.strConfig)?.MaxFavor ?? 0,
                    heroes.IsGeneralGainedByID(favor.strConfig)) : null)
            .OfType<OldFriend>().OrderByDescending(static friend => friend.Hero.nColor).ThenByDescending(static friend => friend.Favor)];
    }
}
