/*
 * Forwards to the service's own light state and update methods, and stores nothing itself.
 */
namespace Ordovan.GameLogic.Service;

// Other names for members, which nothing uses yet.
public sealed partial class WorldViewService
{
    public List<ushort> UnlockViewList => LitProvinces;
    /// <summary>
    /// UpdateLight replaces this list instead of changing it, so a kept reference goes stale.
    /// </summary>
    List<Vector3> mMarchViewList => litPlaces;

    public void UpdateViewValue() => UpdateLight();

    public void UpdateArmyVisiblePos() => UpdateArmyLight();

    void OnUnlockFogAreaRecordChange(RecordMode mode, Record<UnlockViewInfo> record, UnlockViewInfo? item, int row) =>
        OnLitProvincesChange(mode, record, item, row);
}
