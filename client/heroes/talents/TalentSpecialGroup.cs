/*
 * Fills a fixed set of cells, created once in OnStart from the layout, with the hero's inborn
 * talents by position. Show and PlayLearnEffect both work on those cells, so OnStart has to come
 * first.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The inborn talents of a hero, which are shown in each tab.</summary>
[Layout("HeroTalentTreePanel", "UI/Special")]
public sealed class TalentSpecialGroup(SceneObject go) : ISubUI(go)
{
    [Child("Title")]
    SceneObject mTitle = null!;

    readonly List<TalentPointCell> cells = [];

    public override void OnStart()
    {
        base.OnStart();
        cells.AddRange(TalentTreeGroup.CreateCells(this));
    }

    public void PlayLearnEffect(int learned) => TalentTreeGroup.PlayLearnEffect(cells, learned);

    public void Show(General hero, int selectedPoint)
    {
        var inborn = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(hero.strID)?.LegalPoint ?? [];
        mTitle.SetActive(inborn.Count > 0);
        foreach (var (index, cell) in cells.Index())
        {
            // With three cells and two talents, the third cell gets null and hides itself; talents
            // beyond the last cell aren't shown.
            var talent = index < inborn.Count ? HeroTalent.Of(hero, TalentRules.InbornTree, inborn[index]) : null;
            cell.SetData(talent);
            cell.Chosen = talent is not null && talent.Id == selectedPoint;
        }
    }
}
