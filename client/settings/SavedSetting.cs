namespace Ordovan.GameLogic.Manager;

/// <summary>A setting, with its value in memory and its key in the device's preferences.</summary>
abstract class SavedSetting
{
    public abstract void Load();
}

/// <summary>An on/off setting.</summary>
sealed class SavedSwitch(string key, bool defaultValue) : SavedSetting
{
    readonly bool defaultValue = defaultValue;
    bool on = defaultValue;

    public static implicit operator bool(SavedSwitch setting) => setting.on;

    public override void Load() => on = Prefs.Get(key, defaultValue);

    /// <summary>Sets and saves the value. Returns false if it is unchanged.</summary>
    public bool Set(bool value)
    {
        if (on == value)
            return false;
        on = value;
        Prefs.Set(key, value);
        Prefs.Save();
        return true;
    }
}

/// <summary>A setting that is a whole number.</summary>
sealed class SavedNumber(string key, int defaultValue) : SavedSetting
{
    readonly int defaultValue = defaultValue;
    int number = defaultValue;

    public static implicit operator int(SavedNumber setting) => setting.number;

    public override void Load() => number = Prefs.Get(key, defaultValue);

    /// <summary>
    /// Sets the value. It is written to the file later, at the latest when the game closes. Returns false if it is
    /// unchanged.
    /// </summary>
    public bool Set(int value)
    {
        if (number == value)
            return false;
        number = value;
        Prefs.Set(key, value);
        return true;
    }
}

/// <summary>A volume from 0 to 1.</summary>
sealed class SavedVolume(string key) : SavedSetting
{
    const float DefaultVolume = 0.5f;
    float volume = DefaultVolume;

    public static implicit operator float(SavedVolume setting) => setting.volume;

    public override void Load() => volume = Prefs.Get(key, DefaultVolume);

    /// <inheritdoc cref="SavedNumber.Set"/>
    public bool Set(float value)
    {
        if (volume == value)
            return false;
        volume = value;
        Prefs.Set(key, value);
        return true;
    }
}
