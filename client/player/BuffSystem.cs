/*
 * Looks up buff and bonus data by id in the game's serializers. Each lookup gives null when its
 * serializer isn't there. The class holds no state, so Init, Reset and Destroy have nothing to do.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class BuffSystem
{
    /// <summary>
    /// Compared exactly with PropName. The first match counts, and a pack without one gives 0.
    /// </summary>
    const string CityPropPack_ArmySpeedMul = "ArmySpeedMul";

    public void Init() { }
    public void Reset() { }
    public void Destroy() { }

    public CityPropPackInfo? GetPackInfo(int packId) => DSerMgr.Ins.CityPropPackSer?.GetPackInfo(packId);
    public EffectTypeInfo? GetEffectTypeInfo(int buffId) => API.Serial.GetSerializer<EffectTypeSerializer>()?.GetEffectTypeInfo(buffId);
    public ClimateBuffInfo? GetClimateBuff(int climate) => API.Serial.GetSerializer<ClimateBuffSerializer>()?.GetClimateBuff(climate);
    public TerrainBuffInfo? GetTerrainBuffInfo(int terrain) => API.Serial.GetSerializer<TerrainBuffSerializer>()?.GetTerrainBuffInfo(terrain);

    /// <summary>In ten thousandths.</summary>
    public float GetArmySpeedMul(CityPropPackInfo pack) => pack.PropList.Find(static bonus => bonus.PropName == CityPropPack_ArmySpeedMul)?.PropVaule ?? 0;
}
