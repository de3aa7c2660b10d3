/*
 * Goes from a recording back to the hero's row, with one method for each occasion on which a voice
 * plays; upper and lower case must match too.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DHeroVoiceSer
{
    public DHeroVoiceInfo? GetByGetVoice(string getvoice) =>
        mArrays.First(getvoice, static (row, key) => row.GetVoice == key);

    public DHeroVoiceInfo? GetByUpStageVoice(string upstagevoice) =>
        mArrays.First(upstagevoice, static (row, key) => row.UpStageVoice == key);

    public DHeroVoiceInfo? GetByEvoVoice(string evovoice) =>
        mArrays.First(evovoice, static (row, key) => row.EvoVoice == key);
}
