namespace Ordovan.GameLogic.Scene.World;

/// <summary>The building site of an alliance.</summary>
public sealed class BuildEffect : BuildingSite
{
    public BuildEffect(string id, int type, int count)
        : base(id, count) => ChangeResult(type);

    public int nType { get; private set; }

    /// <summary>Shows the building site of another kind of building.</summary>
    public void ChangeResult(int type)
    {
        if (type == nType || Tables.Get<DAllianceBuildSer>()?.GetByType(type) is not { } row)
            return;
        nType = type;
        Show(row.EffectID);
    }
}
