namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class AlliancePanel
{
    /// <summary>Not in use. Returns the offices that have a picture and a place for it, sorted by id.</summary>
    public static List<PositionConfInfo> GetPosConf(PositionConfSerializer? offices = null)
    {
        const int lastId = 14;
        offices ??= Tables.Get<PositionConfSerializer>();
        return
        [
            .. Enumerable
                .Range(0, lastId + 1)
                .Select(id => offices?.GetPositionConfInfoByID(id))
                .OfType<PositionConfInfo>()
                .Where(static office => office.PicPos != default && office.Pic.Length > 0),
        ];
    }
}
