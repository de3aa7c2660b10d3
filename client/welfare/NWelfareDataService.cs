namespace Ordovan.GameLogic.Service;

/// <summary>The levels whose gifts the player took, of two partners' programs.</summary>
public sealed class NWelfareDataService : BaseService
{
    public BJNoteLVRecord mBJNoteLvRecord { get; } = new();
    public QQNoteLVRecord mQQNoteLvRecord { get; } = new();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mBJNoteLvRecord);
        Keep(mQQNoteLvRecord);
        return true;
    }
}
