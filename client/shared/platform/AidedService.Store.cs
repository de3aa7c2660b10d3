namespace Ordovan.Core.Helpers;

// The part of the service that stores texts permanently. The UWP edition doesn't store any.
public partial class AidedService
{
    static bool CanStore => !LaunchInfo.bUWP;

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
