namespace Ordovan.GameLogic.Service;

public sealed class TechnologyPanelService : WindowService<TechnologyPanel>
{
    static readonly string[] followed =
    [
        RolePropertyManager.STALLSPEEDADD,
        RolePropertyManager.STPRODUCESPEEDADD,
        RolePropertyManager.STMILITARYSPEEDADD,
        RolePropertyManager.STINTERIORSPEEDADD,
        RolePropertyManager.SCIETECHID,
        RolePropertyManager.STFINISHTIME,
    ];

    readonly ScieTechFinishRecord known = new();

    public IEnumerable<int> FinishedTechnologies => known.Data.Select(static row => row.ScieTechID);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(known, () => Shown?.Fill(FinishedTechnologies));
        foreach (var property in followed)
            Follow(property, () => Shown?.Fill(FinishedTechnologies));
    }

    protected override void OnShown(TechnologyPanel panel) => panel.Fill(FinishedTechnologies);
}
