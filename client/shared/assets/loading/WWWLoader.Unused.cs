namespace Ordovan.Core.Helpers;

/// <summary>Not in use. Downloads a file from the web.</summary>
public class WWWLoader : BaseLoader
{
    public override object? Data => async;

    protected override Request? StartRequest() => Web.Get(AssetPath, WebStreamLoader.Timeout);

    protected override bool HasFailed => async is not { Done: true, Error: "" };
}
