namespace Ordovan.GameLogic.Service;

/// <summary>The levels for which the player has collected the gifts of two partner programs.</summary>
public sealed class NWelfareDataService : BaseService
{
    public BJNoteLVRecord mBJNoteLvRecord { get; } = new();
    public QQNoteLVRecord mQQNoteLvRecord { get; } = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mBJNoteLvRecord);
        Keep(mQQNoteLvRecord);
    }
}
