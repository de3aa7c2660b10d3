namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window about research. It follows the player's bonuses and technologies.</summary>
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

    readonly ScieTechFinishRecord finished = new();

    /// <summary>The IDs of the technologies that the player has, oldest first.</summary>
    public IEnumerable<int> FinishedTechnologies => finished.Data.Select(static row => row.ScieTechID);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(finished, () => Shown?.Fill(FinishedTechnologies));
        foreach (var property in followed)
            Follow(property, () => Shown?.Fill(FinishedTechnologies));
    }

    protected override void OnShown(TechnologyPanel panel) => panel.Fill(FinishedTechnologies);
}
