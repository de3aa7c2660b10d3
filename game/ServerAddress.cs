using System.Security;
using System.Text;
using Engine;
using Ordovan.Launch.Utils;

namespace Game;

/// <summary>
/// A replacement for the list of update servers. It gives the client the address of the server that this game plays on.
/// </summary>
public sealed class ServerAddress(string address, string id = "") : IAssetSource
{
    const string Path = "Local/Config/Login";

    public object? Open(string path, Type type)
    {
        if (path != Path)
            return null;
        var escapedAddress = SecurityElement.Escape(address);
        var name = SecurityElement.Escape(id == "" ? Config.DefaultAddressId : id);
        return new TextAsset(
            Encoding.UTF8.GetBytes(
                $"""<Addresses><Address ID="{name}" Name="Local" DomainAddr="{escapedAddress}" IPAddr="{escapedAddress}" /></Addresses>"""
            )
        );
    }
}
