using Common;

namespace Server;

// The rows of tables in content/tables/hall. The .xml files there explain the columns.

[Table("BlueJewelModule")]
public sealed class BlueJewelModuleConfig : PlainRow
{
    public string EverydayIdForQQ => this["EverydayIdForQQ"];
    public string NewHandAwardId => this["NewHandAwardId"];
    public string NewHandAwardIdForQQ => this["NewHandAwardIdForQQ"];
}
