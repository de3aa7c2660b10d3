namespace Ordovan.GameLogic.Service;

public sealed class TileBuffDataSvr : ShellService;
