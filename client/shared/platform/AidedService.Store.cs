namespace Ordovan.Core.Helpers;

/// <summary>Small values that are stored permanently. Store builds for desktops don't store any.</summary>
public partial class AidedService
{
    static bool Keeps => !LaunchInfo.bUWP;

    public static bool HasKey(string key) => Keeps && Prefs.Has(key);
    public static float GetFloat(string key, float defaultValue) => Keeps ? Prefs.Get(key, defaultValue) : defaultValue;
    public static int GetInt(string key, int defaultValue) => Keeps ? Prefs.Get(key, defaultValue) : defaultValue;

    public static void SetFloat(string key, float value)
    {
        if (Keeps) Prefs.Set(key, value);
    }

    public static void SetInt(string key, int value)
    {
        if (Keeps) Prefs.Set(key, value);
    }

    public void SaveDataToDevice(string key, string value, bool isUpdate)
    {
        if (LaunchInfo.bIPhone) MobileSDKDllImport.saveDataToDevice(key, value, isUpdate);
        else if (Keeps) Prefs.Set(key, value);
    }

    public string GetDataFromDevice(string key, string defaultValue) =>
        LaunchInfo.bIPhone ? MobileSDKDllImport.getDataFromDevice(key) : Keeps ? Prefs.Get(key, defaultValue) : defaultValue;
}
