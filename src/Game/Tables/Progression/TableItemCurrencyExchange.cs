using ClientDataBase;

namespace DravGame;

/// <summary>What a price buys at the currency exchange. The client does not use this table.</summary>
[Table("ItemCurrencyExchange", Key = nameof(Price))]
public sealed class TableItemCurrencyExchange : TableClassBase
{
    [Column(0)] public int Price { get; set; }
    [Column(1)] public int Amount { get; set; }
}

public sealed class TableItemCurrencyExchangeScriptable : TableLoader<TableItemCurrencyExchangeScriptable, int, TableItemCurrencyExchange>;

public sealed class DictionaryTableItemCurrencyExchange : SerializableDictionary<int, TableItemCurrencyExchange>;
