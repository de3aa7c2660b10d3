namespace Ordovan.Lanuch.Serializer;

/// <summary>A stage of any challenge that consists of stages.</summary>
public interface IStageInfo
{
    int NpcID { get; }
    string ShowMessage { get; }
    string Reward { get; }
    int Terrian { get; }
}
