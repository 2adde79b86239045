namespace ClientDataBase;

/// <summary>Names of the files and classes of a table. The folders are only for tools that generate tables.</summary>
public sealed class ClientDataBaseConfig
{
    public string m_gameTableCheck = "";
    public string m_root = "Assets/ClientDataBase/";
    public string m_pathScriptTemplates = "Templates/";
    public string m_pathGameTable = "Assets/Csv/";
    public string m_pathTableClass = "Generate/TableClass/";
    public string m_pathScriptableAsset = "content/Generate/ClientDataBase/";
    public string m_pathScriptableScripts = "Generate/Scriptable/Script/";
    public string m_pathScriptableEditor = "Generate/Scriptable/Editor/";
    public string m_nameClassPrefix = "Table";
    public string m_nameScriptableAssetSuffix = "Asset";
    public string m_nameScriptableScriptSuffix = "Scriptable";
    public string m_nameScriptableEditorSuffix = "ScriptableEditor";
    public string m_extensionCsv = ".csv";
    public string m_templateExtensionTxt = ".txt";
    public string m_extensionCs = ".cs";
    public string m_extensionAsset = ".asset";

    public string GetScriptableAssetName(string fileName, bool boolExtension) =>
        m_nameClassPrefix + fileName + m_nameScriptableAssetSuffix + (boolExtension ? m_extensionAsset : "");

    public string GetScriptableScriptName(string fileName, bool boolExtension) =>
        m_nameClassPrefix + fileName + m_nameScriptableScriptSuffix + (boolExtension ? m_extensionCs : "");

    public string GetScriptableScriptEditorName(string fileName, bool boolExtension) =>
        m_nameClassPrefix + fileName + m_nameScriptableEditorSuffix + (boolExtension ? m_extensionCs : "");

    public string GetTableClassScriptName(string fileName, bool boolExtension) =>
        m_nameClassPrefix + fileName + (boolExtension ? m_extensionCs : "");

    public string GetTemplatePathName(string name) => m_root + m_pathScriptTemplates + name + m_templateExtensionTxt;
    public string GetGameTablePathName(string name) => m_pathGameTable + name + m_extensionCsv;
    public string GetGameTablePath() => m_pathGameTable;
    public string GetTableClassPath() => m_root + m_pathTableClass;
    public string GetScriptableAssetPath() => m_pathScriptableAsset;
    public string GetScriptableScriptsPath() => m_root + m_pathScriptableScripts;
    public string GetScriptableEditorPath() => m_root + m_pathScriptableEditor;
}
