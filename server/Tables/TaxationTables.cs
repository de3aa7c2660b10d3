using System.Globalization;
using Common;

namespace Server;

// The rows of tables in content/tables/taxation. Comments in the .xml files there explain the less obvious columns.

/// <summary>Tax decrees for silver.</summary>
[Table("CostTaxationConfig")]
public sealed class CostTaxationConfig : PlainRow
{
    public int Cost => Int("Cost");

    /// <summary>How many times the copper of an average collection the decree brings.</summary>
    public float CPolicyRatio => Float("CPolicyRatio");
}

/// <summary>The tax bonus of a castle's level in percent.</summary>
[Table("TaxationCastle")]
public sealed class TaxationCastleConfig : PlainRow
{
    public int BuildLevel => Int("BuildLevel");

    /// <summary>Whether the bonus is for branch cities, not for the main city. The column contains 2 or 1.</summary>
    public bool IsForBranch => Int("CityType") == 2;

    public int TaxationAdd => Int("TaxationAdd");
}

/// <summary>The copper of a tax collection, by the level of the tax office.</summary>
[Table("Taxation")]
public sealed class TaxationConfig : PlainRow
{
    public int TaxationCount => Int("TaxationCount");

    /// <summary>The limits of the random factor by which the amount is multiplied.</summary>
    public (double Min, double Max) Factors
    {
        get
        {
            var limits = this["TaxationRatio"].Split(':');
            return (
                double.Parse(limits[0], CultureInfo.InvariantCulture),
                double.Parse(limits[1], CultureInfo.InvariantCulture)
            );
        }
    }
}
