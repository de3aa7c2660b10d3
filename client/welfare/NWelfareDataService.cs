namespace Ordovan.GameLogic.Service;

/// <summary>The levels for which the player has collected the gifts of two partner programs.</summary>
public sealed class NWelfareDataService : BaseService
{
    public BJNoteLVRecord mBJNoteLvRecord { get; } = new();
    public QQNoteLVRecord mQQNoteLvRecord { get; } = new();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Keep(mBJNoteLvRecord);
        Keep(mQQNoteLvRecord);
        return true;
    }
}
