using Common;

namespace Server.Features;

/// <summary>
/// The player's language, which clients send together with the address of the device for notifications.
/// </summary>
sealed class LanguageFeature : IFeature
{
    public void Register(Router router) =>
        router.On<PushDevice>(PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO, static (session, device) =>
        {
            // Clients receive this as the player's property "language_type", and choose reward tables by it.
            if (Languages.All.Any(language => language.Number == device.Language))
                session.Role.LanguageType = device.Language;
        });
}
