namespace Ordovan.GameLogic.Manager;

/// <summary>
/// All sounds of the game, played by their ids in the sound table: music and ambience of the scene, sounds of panels,
/// and sounds that come from an object. A bank is loaded when one of its sounds is first needed. Errors are logged and
/// never thrown.
/// </summary>
public sealed partial class SoundManager
{
    const string Master_Bank = "Master_Bank";
    const string Master_Bank_Strings = "Master_Bank.strings";
    const string CVA_KEY_SFX = "vca:/Vol_SFX";
    const string CVA_KEY_MUSIC = "vca:/Vol_Music";

    /// <summary>
    /// The background sound that is playing, and the one that should be playing. They can differ, because a bank may
    /// arrive after the scene has changed.
    /// </summary>
    sealed class Background
    {
        public ISoundEvent? Event;

        /// <summary>The id of the sound that should be playing; null for none.</summary>
        public string? RequestedId;
    }

    readonly Background backgroundMusicEvent = new();
    readonly Background backgroundAmbEvent = new();

    /// <summary>The latest sound of a panel. Earlier ones play to their end.</summary>
    ISoundEvent? curUISound;

    SoundsSerializer? serializer;
    bool m_bgmusicActive = true;
    bool m_soundActive = true;
    float m_bgmusicvolume = 1;
    float m_soundvolume = 1;

    /// <summary>Sets the player's switches and volumes, and loads the sound table and the main banks.</summary>
    public void Init(bool MusicActive, float MusicVolume, bool soundActive, float SoundVolume)
    {
        m_bgmusicActive = MusicActive;
        m_bgmusicvolume = MusicVolume;
        m_soundActive = soundActive;
        m_soundvolume = SoundVolume;
        API.Serial.GetSerializerAsync<SoundsSerializer>(OnSerializerLoaded);
        foreach (var bank in new string[] { Master_Bank, Master_Bank_Strings })
            LoadBank(bank, OnBankLoadComplete);
    }

    /// <summary>Stops the music and the ambience, and releases the sound table.</summary>
    public void Destroy()
    {
        Stop(backgroundMusicEvent);
        Stop(backgroundAmbEvent);
        serializer?.Destroy();
        serializer = null;
    }

    // ---------- switches and volumes

    public void SetGameSFXActive(bool active)
    {
        // Sounds must be on when one is started or stopped. Otherwise the call has no effect.
        if (active)
        {
            m_soundActive = true;
            PlayAmbSound();
        }
        else
        {
            StopAmbSound();
            m_soundActive = false;
        }
        SetVolume(CVA_KEY_SFX, active ? m_soundvolume : 0);
    }

    /// <summary>Switches the music off, or on with the music of the current scene.</summary>
    public void SetGameMusicActive(bool active)
    {
        if (active)
        {
            m_bgmusicActive = true;
            PlayBGSound();
        }
        else
        {
            StopBGSound();
            m_bgmusicActive = false;
        }
        SetVolume(CVA_KEY_MUSIC, active ? m_bgmusicvolume : 0);
    }

    /// <summary>
    /// Sets the volume of the sound effects, from 0 to 1. While they are switched off, the volume is only stored.
    /// </summary>
    public void SetGameSFXVolume(float volume)
    {
        m_soundvolume = volume;
        if (m_soundActive)
            SetVolume(CVA_KEY_SFX, volume);
    }

    /// <summary>
    /// Sets the volume of the music, from 0 to 1. While it is switched off, the volume is only stored.
    /// </summary>
    public void SetGameMusicVolume(float volume)
    {
        m_bgmusicvolume = volume;
        if (m_bgmusicActive)
            SetVolume(CVA_KEY_MUSIC, volume);
    }

    // ---------- background sounds

    /// <summary>Plays the music and the ambience of the scene. If they are already playing, they continue.</summary>
    public void PlayBGAndAmbSound()
    {
        PlayBGSound();
        PlayAmbSound();
    }

    /// <summary>Plays other music than that of the scene, until the scene's music is started again.</summary>
    public void PlayBGSound(string soundId)
    {
        if (m_bgmusicActive)
            Play(backgroundMusicEvent, soundId, () => m_bgmusicActive);
    }

    /// <summary>Stops the music and the ambience.</summary>
    public void StopBGAndAmbSound()
    {
        StopBGSound();
        StopAmbSound();
    }

    /// <summary>Sets a parameter of music that changes while it is playing, such as the music of a battle.</summary>
    public void SetBGSoundParamter(string key, float value) =>
        ForEachBackground(playing => Check("SetParameterValue failed", playing.Set(key, value)));

    void PlayBGSound() => PlayBGSound(GetBgSoundClip().Music);

    void PlayAmbSound()
    {
        if (m_soundActive && GetBgSoundClip().Ambience is { } ambience)
            Play(backgroundAmbEvent, ambience, () => m_soundActive);
    }

    void StopBGSound()
    {
        if (m_bgmusicActive)
            Stop(backgroundMusicEvent);
    }

    void StopAmbSound()
    {
        if (m_soundActive)
            Stop(backgroundAmbEvent);
    }

    static (string Music, string? Ambience) GetBgSoundClip() =>
        API.Scene.CurSceneType switch
        {
            SceneType.LoginScene => ("Login", null),
            SceneType.FightScene => ("Fight", null),
            SceneType.CreatScene => ("CreateRole", null),
            SceneType.MainCityScene => ("MainCity", "AmbInMain"),
            _ => ("Main", "AmbMain"),
        };

    /// <summary>
    /// Plays a background sound in place of the current one. Does nothing if it is already playing, or if it is no
    /// longer wanted when its bank has been loaded.
    /// </summary>
    void Play(Background background, string soundId, Func<bool> isSwitchedOn)
    {
        background.RequestedId = soundId;
        if (FindSound("PlayBGSound", soundId) is not { } sound)
            return;
        LoadBankAndPlay(sound, () =>
        {
            var isPlaying = background.Event is { Valid: true } playing && playing.Path == sound.clip;
            if (isPlaying || background.RequestedId != soundId || !isSwitchedOn())
                return;
            Stop(ref background.Event, StopMode.FadeOut);
            background.Event = Start(sound);
        });
    }

    static void Stop(Background background)
    {
        Stop(ref background.Event, StopMode.FadeOut);
        background.RequestedId = null;
    }

    /// <summary>Runs an action for the music and the ambience, unless they are switched off.</summary>
    void ForEachBackground(Action<ISoundEvent> act)
    {
        if (m_bgmusicActive && backgroundMusicEvent.Event is { Valid: true } music)
            act(music);
        if (m_soundActive && backgroundAmbEvent.Event is { Valid: true } ambience)
            act(ambience);
    }

    // ---------- sounds of panels and objects

    public void PlayUIAudio(string soundId)
    {
        if (m_soundActive && FindSound("PlayUIAudio", soundId) is { } sound)
            LoadBankAndPlay(sound, () =>
            {
                if (m_soundActive)
                    curUISound = Start(sound);
            });
    }

    /// <summary>Plays a sound at the position of the object.</summary>
    public void PlayObjectAudio(string soundId, SceneObject? source)
    {
        if (m_soundActive && FindSound("PlayObjectAudio", soundId) is { } sound)
            LoadBankAndPlay(sound, () =>
            {
                if (m_soundActive && source is { Alive: true })
                    GameLoop.Sound.PlayOnce(sound.clip, source);
            });
    }

    // ---------- table and banks

    void OnSerializerLoaded(string name, object? table, VarStore? store)
    {
        if (table is SoundsSerializer sounds)
            serializer = sounds;
        else
            LogHelper.LogWarning("SoundManager::OnSerializerLoaded failed. strSerializerName = ", name);
    }

    /// <summary>Applies the saved volumes when both master banks are loaded.</summary>
    void OnBankLoadComplete()
    {
        if (!GameLoop.Sound.HasBank(Master_Bank) || !GameLoop.Sound.HasBank(Master_Bank_Strings))
            return;
        // Videos don't check whether music is on. They only follow the volume, so it must be 0 if music is off.
        SetVolume(CVA_KEY_MUSIC, m_bgmusicActive ? m_bgmusicvolume : 0);
        SetVolume(CVA_KEY_SFX, m_soundActive ? m_soundvolume : 0);
    }

    /// <summary>
    /// Returns a sound from the sound table. If it is missing or has no bank, this is logged and null is returned.
    /// </summary>
    /// <param name="caller">The name of the calling method, for the log.</param>
    SoundsInfo? FindSound(string caller, string soundId)
    {
        var sound = serializer?.GetSoundInfo(soundId);
        if (serializer is null)
            LogHelper.LogWarning("SoundManager::", caller, " serializer is null.");
        else if (sound is null)
            LogHelper.LogWarning("SoundManager::", caller, " not found soundId = ", soundId);
        else if (sound.bank.Length > 0)
            return sound;
        else
            LogHelper.LogWarning("SoundManager::", caller, " soundId = ", soundId, " failed , because bank is empty");
        return null;
    }

    static void LoadBankAndPlay(SoundsInfo sound, Action play)
    {
        if (GameLoop.Sound.HasBank(sound.bank))
            play();
        else
            LoadBank(sound.bank, play);
    }

    /// <summary>Loads a bank, unless another request has loaded it in the meantime, and then calls back.</summary>
    static void LoadBank(string bank, Action onLoaded) =>
        Helper.Asset.LoadAssetAsync(ResourceDefine.Sound_Path + bank, (asset, path, _) =>
        {
            if (asset is not TextAsset file)
            {
                LogHelper.LogWarning("SoundManager::OnBankLoadComplete failed. strFileName = ", path);
                return;
            }
            if (!GameLoop.Sound.HasBank(bank))
                Check("LoadBank failed", GameLoop.Sound.LoadBank(bank, file.Bytes));
            if (GameLoop.Sound.HasBank(bank))
                onLoaded();
            Helper.Asset.UnLoadAsset(file);
        });

    // ---------- single sounds (released right after the start, so that they are freed when they end)

    static ISoundEvent? Start(SoundsInfo sound)
    {
        var playing = GameLoop.Sound.Create(sound.clip);
        if (playing is null)
        {
            LogHelper.LogWarning("SoundManager::Play the bank ", sound.bank, " has no event ", sound.clip);
            return null;
        }
        Check("Play start failed", playing.Start());
        Check("Play release failed", playing.Release());
        return playing;
    }

    static void Stop(ref ISoundEvent? playing, StopMode mode)
    {
        if (playing is { Valid: true })
            Check("Stop stop failed", playing.Stop(mode));
        playing = null;
    }

    static void SetVolume(string group, float volume)
    {
        if (GameLoop.Sound.Group(group) is { Valid: true } soundGroup)
            Check(
                group == CVA_KEY_SFX ? "SetGameSFXVolume failed" : "SetGameMusicVolume failed",
                soundGroup.Volume(volume)
            );
    }

    /// <summary>Logs a warning if a call to the sound engine has failed.</summary>
    static void Check(string action, SoundResult result)
    {
        if (result != SoundResult.OK)
            LogHelper.LogWarning("SoundManager::", action, ". Result = ", result);
    }
}
