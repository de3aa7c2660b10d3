/*
 * Finds one medal by its buff, texts or bonus values with a predicate on each call; unlike
 * GetByConfigID, it keeps no dictionary.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DMedalInfoSer
{
    /// <summary>
    /// The == on strings is ordinal, so an id that differs only in case doesn't match.
    /// </summary>
    public DMedalInfoInfo? GetBybuffID(string buffid) => mArrays.First(buffid, static (row, key) => row.buffID == key);

    public DMedalInfoInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DMedalInfoInfo? GetByDesc1(string desc1) => mArrays.First(desc1, static (row, key) => row.Desc1 == key);

    public DMedalInfoInfo? GetByStableInc(int stableinc) =>
        mArrays.First(stableinc, static (row, key) => row.StableInc == key);

    public DMedalInfoInfo? GetByBoomInc(int boominc) => mArrays.First(boominc, static (row, key) => row.BoomInc == key);

    public DMedalInfoInfo? GetByGiftEraLimit(int gifteralimit) =>
        mArrays.First(gifteralimit, static (row, key) => row.GiftEraLimit == key);
}
