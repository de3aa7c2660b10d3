namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until broadcasts run over the screen.</summary>
public sealed class SystemBroadCastPanelService : ShellService
{
    public void PlayBroadCast(BroadCastInfo broadCast) { }
    public void OnSceneLoading() { }
}

/// <summary>Seconds count for each of its showings.</summary>
public sealed record BroadCastInfo(string _content, int _priority, int _count, int _timer);
