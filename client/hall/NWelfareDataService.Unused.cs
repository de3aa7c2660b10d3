namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player levels whose gifts of the game hall the player has collected: those for paying members, and those for
/// everybody. Nothing reads these records, because <see cref="HallGifts"/> keeps its own.
/// </summary>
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
