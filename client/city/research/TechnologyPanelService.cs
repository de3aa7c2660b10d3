namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window about research. It follows the player's bonuses and technologies.</summary>
public sealed class TechnologyPanelService : WindowService<TechnologyPanel>
{
    static readonly string[] followedProperties =
    [
        RolePropertyManager.STALLSPEEDADD,
        RolePropertyManager.STPRODUCESPEEDADD,
        RolePropertyManager.STMILITARYSPEEDADD,
        RolePropertyManager.STINTERIORSPEEDADD,
        RolePropertyManager.SCIETECHID,
        RolePropertyManager.STFINISHTIME,
    ];

    readonly ScieTechFinishRecord finishedRecord = new();

    /// <summary>The IDs of the technologies that the player has, oldest first.</summary>
    public IEnumerable<int> FinishedTechnologies => finishedRecord.Data.Select(static row => row.ScieTechID);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(finishedRecord, () => Shown?.Fill(FinishedTechnologies));
        FollowAll(() => Shown?.Fill(FinishedTechnologies), followedProperties);
    }

    protected override void OnShown(TechnologyPanel panel) => panel.Fill(FinishedTechnologies);
}
