using Common;

namespace Server;

// The rows of tables in content/tables/taxation. The .xml files there explain the columns.

/// <summary>Tax decrees for silver.</summary>
[Table("CostTaxationConfig")]
public sealed class CostTaxationConfig : PlainRow
{
    public int Cost => Int("Cost");
    public float CPolicyRatio => Float("CPolicyRatio");
}

/// <summary>The tax bonus of a castle's level in percent.</summary>
[Table("TaxationCastle")]
public sealed class TaxationCastleConfig : PlainRow
{
    public int BuildLevel => Int("BuildLevel");
    public int CityType => Int("CityType");
    public int TaxationAdd => Int("TaxationAdd");
}

[Table("Taxation")]
public sealed class TaxationConfig : PlainRow
{
    public int TaxationCount => Int("TaxationCount");
    public string TaxationRatio => this["TaxationRatio"];
}
