namespace Ordovan.Core.Helpers;

/// <summary>The native functions for sharing on iOS.</summary>
public static partial class ShareServerDllImport
{
    public static void ShareBigImageWithFacebook(string imageUrl) => PhoneKit.Call([imageUrl]);
}

/// <summary>Sharing on social networks on iOS.</summary>
public static partial class ShareServeriOS
{
    public static void iOSShareBigImageWithFacebook(string imageUrl) =>
        PhoneKit.Run(() => ShareServerDllImport.ShareBigImageWithFacebook(imageUrl));
}
