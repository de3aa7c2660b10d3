/*
 * Checks how downloaded program code is unpacked and verified, and how the list of versions is
 * parsed. Code and signature travel in one pack, and the public key is looked up as an asset, so a
 * test can put its own key in place through an asset source.
 */
using System.Security.Cryptography;
using Engine;
using Ordovan.Lanuch.DownLoad;
using Xunit;

namespace ClientTests.Resources;

/// <summary>Tests of program code that comes with an update: its signature, and the list of its versions.</summary>
public sealed class LibraryTests : GameTest
{
    sealed class PublisherKeySource(string pem) : IAssetSource
    {
        public object? Open(string path, Type type) =>
            path == "Local/Config/LibraryKey" ? new TextAsset(System.Text.Encoding.UTF8.GetBytes(pem)) : null;
    }

    static byte[] Bundle(byte[] code, byte[] signature)
    {
        using var pack = new MemoryStream();
        PackFile.Write(pack, [(LibSignature.Script, code), (LibSignature.Signature, signature)]);
        return pack.ToArray();
    }

    [Fact]
    public void Program_code_is_only_accepted_with_its_publishers_signature()
    {
        using var publisherKey = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        byte[] code = [1, 2, 3];
        byte[] signature = publisherKey.SignData(code, HashAlgorithmName.SHA256);
        // The new key isn't known to the client yet, so even a correct signature is refused.
        Assert.Null(LibSignature.Verify(Bundle(code, signature)));

        Assets.ClearCache();
        Assets.AddSource(new PublisherKeySource(publisherKey.ExportSubjectPublicKeyInfoPem()));
        Assert.Equal(code, LibSignature.Verify(Bundle(code, signature)));
        Assert.Null(LibSignature.Verify(Bundle([1, 2, 4], signature)));
        // Bare code that isn't in a pack gives null, not an exception.
        Assert.Null(LibSignature.Verify([.. code]));
    }

    [Fact]
    public void The_version_list_is_read_and_digests_have_no_leading_zeros()
    {
        var data = LibVersionData.ParserResVersionList(
            "\uFEFF<VersionAssets><VersionAsset ID=\"gamelib\" Md5=\"AB\" Size=\"2\" Version=\"3\"/></VersionAssets>"
        );
        Assert.Equal(("gamelib", "AB", "2", "3"), (data.idField, data.md5Field, data.size, data.version));
        Assert.Equal("", LibVersionData.ParserResVersionList("no document").md5Field);
        // Each byte loses its leading zero: 00, 04 and 09 become 0, 4 and 9, which leaves 29
        // characters instead of 32.
        Assert.Equal("D41D8CD98F0B24E980998ECF8427E", LibVersionData.GetMd5([]));
    }
}
