namespace Ordovan.GameLogic.Net;

public sealed partial class HeroEquipRecord
{
    /// <summary>
    /// Notifies the classic page of a hero, which isn't in use. The other page follows the hero's attributes, which
    /// change with the equipment.
    /// </summary>
    protected override void OnRecordChange(RecordMode mode, HeroEquipRecordInfo? item, int row) =>
        API.UIService.Running<HeroCardInfoPanelService>()?.EquipDataChange(mode, ItemIndex, item);
}
