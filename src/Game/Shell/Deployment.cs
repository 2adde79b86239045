using System;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization;
using ClientDataBase;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Settings that differ from release to release: hosts, names of distribution channels, ids at services. Read from "settings.json" in
/// the folder of <see cref="TableContent"/>, since the servers load no other content.
/// </summary>
public sealed record Deployment
{
    const string Name = "settings.json";

    static readonly JsonSerializerOptions readable = new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };
    static Deployment? current;

    static Deployment() => StaticState.OnReset(static () => current = null);

    public static Deployment Current => TableContent.Current is { } content ? current ??= Read(content.Folder) : new();

    /// <summary>Game servers that are offered when the version record names none.</summary>
    public string[] ServerHosts { get; init; } = [];

    /// <summary>False when all servers are on the player's own machine.</summary>
    public bool NeedsNetwork => !Array.TrueForAll(ServerHosts, static host => IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address));

    /// <summary>Test server, offered to developers at the end of the list of servers.</summary>
    public string TestHost { get; init; } = "";

    /// <summary>Public server, offered to developers at the end of the list of servers.</summary>
    public string LiveHost { get; init; } = "";

    /// <summary>Password that leads testers to the updates under test; empty to switch that off.</summary>
    public string TestPatchWord { get; init; } = "";

    /// <summary>
    /// Number of taps on a hidden button of the entrance screen that are needed before a second hidden button opens the input field for
    /// <see cref="TestPatchWord"/>.
    /// </summary>
    public int TestPatchTaps { get; init; } = 10;

    /// <summary>Distribution channel that has already signed the player in when the client starts.</summary>
    public string ChannelThatSignsIn { get; init; } = "";

    /// <summary>Distribution channel that gets the log-in report of a new player with a delay of three seconds.</summary>
    public string ChannelWithLateReport { get; init; } = "";

    /// <summary>Distribution channels whose players may enter the game before the list of servers has arrived.</summary>
    public string[] ChannelsAlwaysOpen { get; init; } = [];

    /// <summary>Distribution channels whose logo is shown when the client starts.</summary>
    public string[] ChannelsWithLogo { get; init; } = [];

    /// <summary>Distribution channels without a quit dialog of their own; the client shows its own there.</summary>
    public string[] ChannelsWithOurQuitDialog { get; init; } = [];

    /// <summary>Distribution channels that do not report whether their quit dialog is open.</summary>
    public string[] ChannelsWithSilentQuitDialog { get; init; } = [];

    /// <summary>Class of the account service: "OrbixSDK" for releases through many channels, "IOSSDK" for none; else ZendraSDK.</summary>
    public string AccountService { get; init; } = "";

    public string OrbixAppId { get; init; } = "";

    /// <summary>Distribution channel whose reports always name the same server, whichever the player is on.</summary>
    public string OrbixChannel { get; init; } = "";

    /// <summary>Id of the server that all reports for <see cref="OrbixChannel"/> name, whichever server the player is on.</summary>
    public int OrbixServerId { get; init; }

    /// <summary>Name of the server in all reports for <see cref="OrbixChannel"/>, whichever server the player is on.</summary>
    public string OrbixServerName { get; init; } = "";

    /// <summary>Id of the game at the account service.</summary>
    public string AppId { get; init; } = "";

    /// <summary>Id of the game at the game servers.</summary>
    public string GameId { get; init; } = "";

    /// <summary>Tag that marks the device statistics which clients send to the developers.</summary>
    public string MachineTag { get; init; } = "";

    public string PackageName { get; init; } = "";

    /// <summary>Address of the voice chat service.</summary>
    public string VoiceServer { get; init; } = "";

    /// <summary>Id of the game at the voice chat service.</summary>
    public string VoiceAppId { get; init; } = "";

    /// <summary>Key of the game at the voice chat service.</summary>
    public string VoiceAppKey { get; init; } = "";

    /// <summary>Address to which players can upload recorded matches; empty to switch uploads off.</summary>
    public string RecordServer { get; init; } = "";

    /// <summary>Web address that is added to shared pictures.</summary>
    public string ShareAddress { get; init; } = "";

    /// <summary>Tokens by which the account service identifies reported events, by event name.</summary>
    public Dictionary<string, string> EventTokens { get; init; } = [];

    /// <summary>Entries of the file that are no settings, such as misspelt ones.</summary>
    [JsonExtensionData] public Dictionary<string, JsonElement> Unknown { get; init; } = [];

    public string TokenOf(string reported) => EventTokens.GetValueOrDefault(reported, "");

    static Deployment Read(string folder)
    {
        string file = Path.Combine(folder, Name);
        if (!File.Exists(file)) return new Deployment();
        try
        {
            Deployment read = JsonSerializer.Deserialize<Deployment>(File.ReadAllText(file), readable) ?? new Deployment();
            foreach (string name in read.Unknown.Keys) MDebug.LogError($"{Name}: there is no setting \"{name}\"");
            return read;
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            MDebug.LogError($"{Name} is not readable: {failure.Message}");
            return new Deployment();
        }
    }
}
