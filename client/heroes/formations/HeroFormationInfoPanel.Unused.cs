namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, like the classic page that opens it: the window about one formation of a hero. It closes after a change,
/// because that page shows the new formation.
/// </summary>
[Layout("HeroFormationInfoPanel")]
public sealed class HeroFormationInfoPanel : NewHeroFormationInfoPanel
{
    int formationId;

    public override void OnShow(VarStore? varStore)
    {
        var arguments = varStore?.Get<HeroFormationInfoPanelService.Arguments>();
        formationId = arguments?.Formation.ID ?? 0;
        base.OnShow(VarStores.Of(arguments?.Hero));
    }

    protected override List<DFormationInfo> GetFormations(General hero) =>
        [.. base.GetFormations(hero).Where(formation => formation.ID == formationId)];

    protected override void OnChange() => Close();
}
