/*
 * Runs the game's sound code and measures the samples that it mixes, rather than asking objects
 * for their state. The constructor switches music and effects on at half volume, and the tests
 * then start sounds through the sound manager or a single source. Volumes are measured by Listen,
 * which also moves the sound forward, so a call whose result is ignored skips a transition before
 * the next measurement.
 */
using Engine;
using Ordovan.GameLogic;
using Ordovan.Launch.Binders;
using Xunit;

namespace ClientTests.Tools;

/// <summary>Tests that measure the sound that players would hear.</summary>
public sealed class SoundManagerTests : ToolsTest
{
    const float Silence = 0.0005f;

    public SoundManagerTests()
    {
        API.Sound.Init(MusicActive: true, MusicVolume: 0.5f, soundActive: true, SoundVolume: 0.5f);
        Steps(10);
    }

    [Fact]
    public void The_settings_of_a_sound_source_can_be_copied_to_another()
    {
        API.Sound.PlayUIAudio("ButtonClick");
        Listen(1);
        var source = Source();
        var target = Source();
        var settings = typeof(SoundSource)
            .GetProperties()
            .Where(static property => property.DeclaringType == typeof(SoundSource))
            .ToArray();
        foreach (var setting in settings)
            setting.SetValue(
                source,
                setting.GetValue(source) switch
                {
                    string => "event:/ui/click",
                    bool => true,
                    int => 7,
                    float => 0.25f,
                    _ => Rolloff.Custom,
                }
            );
        // The loop above has set the bool settings to true. A muted source would measure as
        // silent, and a looping one would sound on into the later measurements.
        source.Output = "";
        source.Mute = false;
        source.Loop = false;
        var copiedSettings = new SoundClip();
        // A clip that has copied nothing yet must leave the target alone, so its volume is still 1
        // below.
        copiedSettings.CopyTo(target);
        copiedSettings.CopyFrom(null);
        Assert.Equal(1, target.Volume);
        copiedSettings.CopyFrom(source);
        // The first source wins: this second copy, from a fresh source, must not replace the
        // settings that the clip already holds.
        copiedSettings.CopyFrom(Source());
        copiedSettings.CopyTo(target);
        Assert.All(settings, setting => Assert.Equal(setting.GetValue(source), setting.GetValue(target)));

        target.Play();
        var quiet = Listen(0.2f);
        target.Volume = 1;
        target.StereoPan = 0;
        target.Play();
        var loud = Listen(0.2f);
        target.Mute = true;
        target.Play();
        Listen(0.2f);
        Assert.True(quiet > Silence && loud > 2 * quiet && Listen(0.2f) < Silence, $"{quiet} and {loud}");

        static SoundSource Source() => new SceneObject("Source").Add<SoundSource>();
    }

    [Fact]
    public void Music_and_effects_are_heard_as_loud_as_the_player_wants()
    {
        API.Sound.PlayBGAndAmbSound();
        Steps(10);
        Listen(2);
        var music = Listen(4);
        API.Sound.SetGameMusicVolume(1);
        var loudMusic = Listen(4);
        Assert.True(music > 0.005f && loudMusic > music * 1.5f, $"music at half {music}, at full volume {loudMusic}");

        API.Sound.SetGameMusicActive(false);
        API.Sound.SetGameSFXActive(false);
        Listen(2);
        Assert.True(Listen(1) < Silence);
        API.Sound.PlayUIAudio("ButtonClick");
        Assert.True(Listen(1) < Silence);

        API.Sound.SetGameSFXActive(true);
        API.Sound.StopBGAndAmbSound();
        Listen(2);
        API.Sound.PlayUIAudio("ButtonClick");
        Assert.True(Listen(0.2f) > Silence);
    }

    /// <summary>Mixes the next seconds of sound, and returns their average volume.</summary>
    static float Listen(float seconds)
    {
        var heard = new float[(int)(seconds * SoundBank.Rate) * 2];
        ((SoundMixer)GameLoop.Sound).Mix(heard);
        // The root of the mean square keeps positive and negative samples from cancelling out: 0.3
        // and -0.3 give 0.3, not 0.
        return MathF.Sqrt(heard.Average(value => value * value));
    }
}
