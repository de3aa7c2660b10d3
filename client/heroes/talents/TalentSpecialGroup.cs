namespace Ordovan.GameLogic.UI;

/// <summary>The inborn talents of a hero. They are shown beside every tree.</summary>
[Layout("HeroTalentTreePanel", "UI/Special")]
public sealed class TalentSpecialGroup(SceneObject go) : ISubUI(go)
{
    [Child("Title")]
    SceneObject mTitle = null!;

    readonly List<TalentPointCell> points = [];

    public override void OnStart()
    {
        base.OnStart();
        points.AddRange(TalentTreeGroup.CellsIn(this));
    }

    public void PlayLearnEffect(int learned) => TalentTreeGroup.PlayLearnEffect(points, learned);

    public void Show(General hero, int chosen)
    {
        var born = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(hero.strID)?.LegalPoint ?? [];
        mTitle.SetActive(born.Count > 0);
        for (var at = 0; at < points.Count; at++)
        {
            points[at].SetData(at < born.Count ? HeroTalent.Of(hero, HeroTalentTreePanel.TREESPE, born[at]) : null);
            points[at].Chosen = at < born.Count && born[at] == chosen;
        }
    }
}
