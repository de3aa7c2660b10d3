namespace Ordovan.Launch;

/// <summary>
/// The start options that the installed program passes to the game library, whose static fields are separate. The
/// program and the library can have different versions, so keep the order and add new values at the end.
/// </summary>
static class HandOver
{
    const string DataKey = "Started";

    public static void Give() =>
        AppContext.SetData(
            DataKey,
            new object[]
            {
                NamedHost.Name,
                NamedHost.Port,
                KitOwner.StartAddressId,
                LaunchInfo.bGM,
                (int)LaunchInfo.Edition.Channel,
                LaunchInfo.Edition.Abroad,
                QQMsgHelper.LaunchArguments,
            }
        );

    /// <summary>Reads the start options that the installed program has passed to the game library.</summary>
    /// <returns>False if no options were passed, because this code belongs to the installed program itself.</returns>
    public static bool Take()
    {
        if (AppContext.GetData(DataKey) is not object[] options)
            return false;
        AppContext.SetData(DataKey, null);
        NamedHost.Name = (string)options[0];
        NamedHost.Port = (int)options[1];
        KitOwner.StartAddressId = (string)options[2];
        LaunchInfo.bGM = (bool)options[3];
        LaunchInfo.Edition = new((ChannelVersion)options[4], (bool)options[5]);
        QQMsgHelper.LaunchArguments = (IReadOnlyList<string>)options[6];
        return true;
    }
}
