namespace Ordovan.GameLogic.Service;

public sealed partial class CityConvertService
{
    /// <summary>The older name of <see cref="ChangeKind"/>. It changes cities in both directions.</summary>
    public void SubCityToFuShuCity(CITYCORFLAG flag, string CityUID) => ChangeKind(flag, CityUID);
}
