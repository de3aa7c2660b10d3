/*
 * Exercises the sound engine at two levels. One test drives the game loop's own sound object,
 * whose time advances through GameLoop.Step, and checks states and result codes. The others build
 * a SoundMixer directly, where time advances only by the samples taken from it with Mix, and judge
 * the samples themselves. Several of them compare a disturbed mixer with an untouched twin, so
 * both must be read for equal lengths before they are compared. These tests read sound banks from
 * the game data folder.
 */
using Engine;
using TestKit;
using Xunit;

public class SoundTests : ErrorWatch
{
    public SoundTests() => GameLoop.Boot(new EngineOptions());

    public override void Dispose()
    {
        // The loop is closed before the base class does its own clean-up.
        GameLoop.Close();
        base.Dispose();
    }

    [Fact]
    public void Without_a_sound_device_playback_states_are_still_correct()
    {
        // The horn is one second long (Rate frames) and does not loop. The song has the same
        // length but loops, and its second clip makes "danger" a known parameter.
        var bank = new MemoryStream();
        SoundBank.Write(
            bank,
            [
                new("event:/horn", "vca:/Vol_SFX", Loop: false, Gain: 1, Range: 0, [new("horn.ogg", SoundBank.Rate)]),
                new(
                    "event:/song",
                    "vca:/Vol_Music",
                    Loop: true,
                    Gain: 1,
                    Range: 0,
                    [new("song.ogg", SoundBank.Rate), new("song.ogg", SoundBank.Rate, "danger")]
                ),
            ],
            [("horn.ogg", [1]), ("song.ogg", [2])]
        );
        var sound = GameLoop.Sound;
        Assert.Equal(SoundResult.OK, sound.LoadBank("all", bank.ToArray()));
        Assert.True(
            sound.HasBank("all")
                && sound.Create("event:/nothing") is null
                && sound.Group("vca:/Vol_Music")!.Volume(0.5f) == SoundResult.OK
        );

        var horn = sound.Create("event:/horn")!;
        var song = sound.Create("event:/song")!;
        Assert.Equal(PlayState.Stopped, horn.State);
        horn.Start();
        // Releasing a sound that is still playing must not cut it off. The horn stays valid after
        // 0.9 seconds and becomes invalid only once it has played out, at 1.1 seconds. The song,
        // equally long, goes on because it loops.
        horn.Release();
        song.Start();
        Assert.Equal((SoundResult.OK, SoundResult.NotFound), (song.Set("danger", 1), song.Set("rain", 1)));
        GameLoop.Step(0.9f);
        Assert.True(horn is { Valid: true, State: PlayState.Playing });
        GameLoop.Step(0.2f);
        Assert.True(horn is { Valid: false, State: PlayState.Stopped } && song.State == PlayState.Playing);
        song.Stop(StopMode.FadeOut);
        GameLoop.Step(0.1f);
        // The fade-out takes time: 0.1 seconds after the stop it is still running, and one second
        // later it is over.
        Assert.Equal(PlayState.Stopping, song.State);
        GameLoop.Step(1);
        Assert.Equal(PlayState.Stopped, song.State);

        Expect("sound bank");
        Assert.Equal(SoundResult.Invalid, sound.LoadBank("bad", "no bank"u8));
        Assert.False(sound.HasBank("bad"));
    }

    [Fact]
    public void Music_fades_in_loops_and_fades_out()
    {
        SoundMixer mixer = WithBanks();
        SoundMixer undisturbed = WithBanks();
        var song = Play(mixer, "event:/music/title");
        Play(undisturbed, "event:/music/title");
        Assert.True(Math.Abs(Listen(mixer, 3)[0]) < 0.001f);
        // Keeps the twin in step with the first mixer, as the sample-by-sample comparison below
        // needs both at the same position.
        Listen(undisturbed, 3);

        // If the next screen starts the piece that is just fading out, it must play on undisturbed.
        song.Stop(StopMode.FadeOut);
        Play(mixer, "event:/music/title");
        Assert.Equal(Listen(undisturbed, 1), Listen(mixer, 1));

        mixer.Group("vca:/Vol_Music")!.Volume(0);
        // The operands run from left to right and read consecutive stretches. The volume change
        // must not be abrupt, so the first hundredth of a second is still audible, but the ramp
        // has to end within it because the next tenth is exactly silent.
        Assert.True(Listen(mixer, 0.01f).Max() > 0.01f && Listen(mixer, 0.1f).Max() == 0);
    }

    [Fact]
    public void Music_goes_on_where_the_player_left_it()
    {
        SoundMixer mixer = WithBanks();
        SoundMixer undisturbed = WithBanks();
        var song = Play(mixer, "event:/music/title");
        Listen(mixer, 5);
        song.Stop(StopMode.FadeOut);
        // Three seconds are enough for the fade to end, so the next start is a resumption and not
        // the takeover of a piece that is still fading.
        Listen(mixer, 3);
        Play(mixer, "event:/music/title");
        Play(undisturbed, "event:/music/title");
        // The music was stopped after five seconds, and played on while it faded out. It must continue where it became
        // silent, between the fifth and the sixth second.
        var resumed = Listen(mixer, 1);
        var wholePiece = Listen(undisturbed, 8);
        // Half a second in samples, two per frame. The comparison skips it because the resumed
        // music is still fading in there. Dividing first keeps the index on a frame's first
        // sample.
        const int fadeIn = SoundBank.Rate / 2 * 2;
        const int comparedFrames = 4000;
        // Tries each frame from second 5 up to second 7 as the place of resumption, comparing 20
        // points that lie 200 frames apart. If none fits, First throws and the test fails.
        var resumedFrom = Enumerable
            .Range(0, 2 * SoundBank.Rate)
            .Select(static frame => 2 * (5 * SoundBank.Rate + frame))
            .First(start =>
                Enumerable
                    .Range(0, 20)
                    .All(i =>
                        Math.Abs(
                            wholePiece[start + fadeIn + i * comparedFrames / 20 * 2]
                                - resumed[fadeIn + i * comparedFrames / 20 * 2]
                        ) < 0.001f
                    )
            );
        Assert.InRange(resumedFrom, 2 * 5 * SoundBank.Rate, 2 * 6 * SoundBank.Rate);
    }

    [Fact]
    public void A_sound_that_starts_ten_times_at_once_plays_once()
    {
        SoundMixer playsOnce = WithBanks();
        SoundMixer playsTenTimes = WithBanks();
        Play(playsOnce, "event:/ui/levelup");
        for (var i = 0; i < 10; i++)
            Play(playsTenTimes, "event:/ui/levelup");
        // Equal samples show that the nine extra starts add neither loudness nor an echo.
        Assert.Equal(Listen(playsOnce, 1), Listen(playsTenTimes, 1));
    }

    /// <summary>
    /// Load results are not checked here. An event missing from the banks shows up in Play, where
    /// Create returns null.
    /// </summary>
    static SoundMixer WithBanks()
    {
        var mixer = new SoundMixer();
        foreach (var bank in new string[] { "Master_Bank", "MusicTitle" })
            mixer.LoadBank(bank, File.ReadAllBytes(Path.Combine(GameData.Folder, "sounds", bank + ".bytes")));
        return mixer;
    }

    /// <summary>
    /// Releases the sound at once, so it ends by itself, yet the returned handle can still be used
    /// to stop it.
    /// </summary>
    static ISoundEvent Play(SoundMixer mixer, string path)
    {
        var playing = mixer.Create(path)!;
        playing.Start();
        playing.Release();
        return playing;
    }

    static float[] Listen(SoundMixer mixer, float seconds)
    {
        // Truncates to whole frames before doubling, so the buffer holds complete pairs of
        // samples. Each call continues where the last one on that mixer ended.
        var samples = new float[(int)(seconds * SoundBank.Rate) * 2];
        mixer.Mix(samples);
        return samples;
    }

    [Fact]
    public void All_sound_events_are_audible_and_none_is_cut_off()
    {
        using var mixer = new SoundMixer();
        var faults = new List<string>();
        // A tenth of a second, as each frame takes two samples. The loop below therefore listens
        // to an event for two seconds at most.
        var piece = new float[SoundBank.Rate / 5];
        foreach (var file in Directory.GetFiles(Path.Combine(GameData.Folder, "sounds"), "*.bytes"))
        {
            var bytes = File.ReadAllBytes(file);
            Assert.Equal(SoundResult.OK, mixer.LoadBank(Path.GetFileNameWithoutExtension(file), bytes));
            foreach (var entry in SoundBank.Events(bytes))
            {
                var playing = mixer.Create(entry.Path)!;
                playing.Start();
                var loudest = 0f;
                for (var i = 0; i < 20 && playing.State == PlayState.Playing; i++)
                {
                    mixer.Mix(piece);
                    loudest = Math.Max(loudest, piece.Max(Math.Abs));
                }
                playing.Stop(StopMode.Now);
                // Mixed after the stop and not measured, so that a remainder of this event does
                // not count towards the next one's loudness.
                mixer.Mix(piece);
                // Too quiet counts as inaudible, and a peak near 1 as cut off. Faults are
                // collected so that one run names every such event.
                if (loudest is < 0.02f or >= 0.96f)
                    faults.Add($"{entry.Path} {loudest}");
            }
        }
        Assert.Empty(faults);
    }
}
