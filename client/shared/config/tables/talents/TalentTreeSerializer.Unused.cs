namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class TalentTreeSerializer
{
    /// <summary>
    /// Returns the talents that this many points in another talent unlock, or null if there are none.
    /// </summary>
    public List<TalentTreeInfo>? GetTalentTreeInfosByConditionIDFit(int conditionID, int point)
    {
        var open = mArrays.All((conditionID, point), static (row, given) =>
            row.ConditonPointID.Exists(need => need.ItemName == given.conditionID && need.ItemVaule <= given.point)
        );
        return open.Count > 0 ? open : null;
    }
}
