/*
 * Sets the contract between the game and its sound player: load a bank, create an event by its
 * path, then start, stop and release it. Failures come back as a SoundResult or null.
 */
using System.Numerics;
namespace Engine;

public enum SoundResult { OK, NotFound, NotLoaded, Invalid }
public enum StopMode { FadeOut, Now }
public enum PlayState { Playing, Sustaining, Stopped, Starting, Stopping }
public interface ISound
{
    SoundResult LoadBank(string name, ReadOnlySpan<byte> bytes); bool HasBank(string name); void Step(float seconds);
    ISoundEvent? Create(string eventPath); void PlayOnce(string eventPath, SceneObject at); IVolumeGroup? Group(string path);
}
public interface ISoundEvent
{
    bool Valid { get; }
    string Path { get; }
    PlayState State { get; }
    SoundResult Start(); SoundResult Stop(StopMode mode);
    /// <summary>
    /// In SoundEvent, Release stops nothing: the handle stays valid until the sound has ended.
    /// </summary>
    SoundResult Release(); SoundResult Pause(bool on); SoundResult Set(string parameter, float value);
}
public interface IVolumeGroup { bool Valid { get; } SoundResult Volume(float linear); }
