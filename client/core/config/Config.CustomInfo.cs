namespace Ordovan.Launch.Utils;

public static partial class Config
{
    public sealed class CustomInfo
    {
        public string strCustomInfoID = "", strCustomInfoVaule = "";
    }
}
