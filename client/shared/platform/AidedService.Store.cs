namespace Ordovan.Core.Helpers;

// The part of the service that stores small values permanently. The UWP edition doesn't store any.
public partial class AidedService
{
    static bool CanStore => !LaunchInfo.bUWP;

    public static bool HasKey(string key) => CanStore && Prefs.Has(key);

    public static float GetFloat(string key, float defaultValue) =>
        CanStore ? Prefs.Get(key, defaultValue) : defaultValue;

    public static int GetInt(string key, int defaultValue) => CanStore ? Prefs.Get(key, defaultValue) : defaultValue;

    public static void SetFloat(string key, float value)
    {
        if (CanStore)
            Prefs.Set(key, value);
    }

    public static void SetInt(string key, int value)
    {
        if (CanStore)
            Prefs.Set(key, value);
    }

    /// <summary>Saves a text on this device.</summary>
    /// <param name="isUpdate">Only used on iOS.</param>
    public void SaveDataToDevice(string key, string value, bool isUpdate)
    {
        if (LaunchInfo.bIPhone)
            MobileSDKDllImport.saveDataToDevice(key, value, isUpdate);
        else if (CanStore)
            Prefs.Set(key, value);
    }

    /// <summary>Returns a text that was saved on this device.</summary>
    /// <param name="defaultValue">The result if there is no such text. Not used on iOS.</param>
    public string GetDataFromDevice(string key, string defaultValue)
    {
        if (LaunchInfo.bIPhone)
            return MobileSDKDllImport.getDataFromDevice(key);
        return CanStore ? Prefs.Get(key, defaultValue) : defaultValue;
    }
}
