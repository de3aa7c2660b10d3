namespace Ordovan.GameLogic.Service;

/// <summary>The table of taxes. Currently not used.</summary>
public sealed class TaxationService : BaseService
{
    public TaxationSerializer? Taxation { get; private set; }

    public TaxationService() =>
        API.Serial.GetSerializerAsync<TaxationSerializer>((_, table, _) => Taxation = table as TaxationSerializer);
}
