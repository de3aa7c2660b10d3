/*
 * Passes the talent window's events on to the server and its answers back to the window. The
 * answers aren't read here: each one makes the panel redraw itself from the hero's latest record.
 * A click on an empty slot for a book sends nothing; it opens another window with the hero and the
 * slot. After a talent has been learned, from a tree or from a book, a sound and an effect follow
 * the redraw.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for a hero's talents.</summary>
public sealed class HeroTalentTreePanelService : WindowService<HeroTalentTreePanel>
{
    /// <summary>The hero whose talents are shown.</summary>
    /// <param name="Tree">The number of the tree to begin with.</param>
    public sealed record Arguments(General Hero, int Tree = HeroTalentTreePanel.TREE01);

    protected override void OnStart(VarStore? varStore)
    {
        FollowHero(() => Shown?.Hero, Refresh);
        Receive(TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT, ShowLearned);
        Receive(TalentAnswers.SC_SUB_MSG_CLEAR_ALL_TREE, Refresh);
        Receive(TalentBookAnswers.SC_TALENT_BOOK_LEARN, ShowLearned);
        Receive(TalentBookAnswers.SC_TALENT_BOOK_FORGET, Refresh);
    }

    protected override void OnPanel(HeroTalentTreePanel panel)
    {
        panel.On<RaiseTalent>(HeroTalentTreePanel.ON_CLICK_UPGRADE, static order =>
            Helper.Net.Send(TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, order)
        );
        panel.On<string>(HeroTalentTreePanel.ON_CLEAR_TREE, static hero =>
            Helper.Net.Send(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, hero)
        );
        panel.On<General, int>(HeroTalentTreePanel.ON_CLICK_FREE_TALENT_ITEM, static (hero, slot) =>
            API.UIService.Open<TalentTreeLearnPanelService>(new TalentTreeLearnPanelService.Arguments(hero, slot))
        );
        panel.On<string, int>(HeroTalentTreePanel.ON_FORGET_FREE_TREE, static (hero, slot) =>
            Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_FORGET, new ForgetTalentBook { Hero = hero, Slot = slot })
        );
    }

    void Refresh() => Shown?.Refresh();

    void ShowLearned()
    {
        // The redraw has to come first, because it replaces the panel's hero with the latest
        // record, and the panel's ShowLearned draws the book's slot from that hero.
        Refresh();
        API.Sound.PlayUIAudio("UI_HeroTalentLvlUp");
        Shown?.ShowLearned();
    }
}
