namespace Ordovan.GameLogic.Manager;

public sealed class SoundManager
{
    public void PlayUIAudio(string soundId) { }
    public void Destroy() { }
}
